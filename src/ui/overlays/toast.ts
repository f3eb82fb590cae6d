import { Listeners } from '../../platform/Listeners'

export interface Toast {
  readonly text: string
  readonly id: number
  readonly onTap?: () => void
}

let current: Toast | undefined
let timer: ReturnType<typeof setTimeout> | undefined
let lastId = 0
const changed = new Listeners()

export const toasts = { current: () => current, subscribe: changed.subscribe }

/**
 * Shows a short text at the bottom for 2 seconds, or 5 when it takes longer to read. A newer one replaces it. With
 * `onTap` it is a button that closes it.
 */
export function showToast(text?: string | null, long = false, onTap?: () => void) {
  change({ text: text ?? '', id: ++lastId, onTap })
  clearTimeout(timer)
  timer = setTimeout(() => change(undefined), long ? 5000 : 2000)
}

export function hideToast() {
  change(undefined)
}

function change(toast: Toast | undefined) {
  current = toast
  changed.notify()
}
