export interface Toast {
  readonly text: string
  readonly id: number
}

let current: Toast | undefined
let timer: ReturnType<typeof setTimeout> | undefined
let lastId = 0
const listeners = new Set<() => void>()

export const toasts = {
  current: () => current,
  subscribe: (listener: () => void): (() => void) => {
    listeners.add(listener)
    return () => listeners.delete(listener)
  },
}

/** Shows a short text at the bottom for 2 seconds, or 5 when it takes longer to read. A newer one replaces it. */
export function showToast(text?: string | null, long = false) {
  change({ text: text ?? '', id: ++lastId })
  clearTimeout(timer)
  timer = setTimeout(() => change(undefined), long ? 5000 : 2000)
}

function change(toast: Toast | undefined) {
  current = toast
  for (const listener of [...listeners]) listener()
}
