import { GivenUp } from '../../platform/GivenUp'
import { Listeners } from '../../platform/Listeners'
import { log } from '../../platform/log'
import { UserError } from '../../platform/UserError'

export interface Toast {
  readonly text: string
  readonly id: number
  readonly milliseconds: number
  readonly onTap?: () => void
  /** An alarm, whose text is dark or red, and a hint stand in the middle of the page. */
  readonly alert?: 'dark' | 'red' | 'hint'
  /** Of a hint's icon. */
  readonly colour?: string
}

let current: Toast | undefined
/** The newest of what came while an alarm is being read. */
let next: Toast | undefined
let timer: ReturnType<typeof setTimeout> | undefined
let lastId = 0
const changed = new Listeners()

export const toasts = { current: () => current, subscribe: changed.subscribe }

/** Settles once no toast shows, for news that may wait until the user has read what they were told. */
export function toastsRead(): Promise<void> {
  return new Promise((resolve) => {
    const check = () => {
      if (current) return
      stop()
      resolve()
    }
    const stop = changed.subscribe(check)
    check()
  })
}

/** A page tells it when its footer has come, which the toast makes room for. */
export const pageDrawn = new Listeners()

/**
 * Shows a short text at the bottom for 2 seconds, or 5 when it takes longer to read. A newer one replaces it. With
 * `onTap` it is a button that closes it.
 */
export function showToast(text: string, long = false, onTap?: () => void) {
  show({ text, id: ++lastId, onTap, milliseconds: long ? 5000 : 2000 })
}

/** Tells why something failed. What the user gave up hasn't failed: it's thrown on. */
export function showFailure(error: unknown) {
  if (error instanceof GivenUp) throw error
  log('failed', error)
  showToast((error instanceof UserError ? error : new UserError()).message)
}

/** Shows an alarm in the middle of the page for 3 seconds. All but a newer one waits until it has been read. */
export function showAlertToast(text: string, isRed = false) {
  change({ text, id: ++lastId, alert: isRed ? 'red' : 'dark', milliseconds: 3000 })
}

/** Shows in the same place what is no alarm yet, with an icon of this colour. */
export function showHint(text: string, colour: string) {
  show({ text, id: ++lastId, alert: 'hint', colour, milliseconds: 3000 })
}

function show(toast: Toast) {
  if (current?.alert && current.alert !== 'hint') next = toast
  else change(toast)
}

export function hideToast() {
  next = undefined
  change(undefined)
}

function change(toast: Toast | undefined) {
  current = toast
  clearTimeout(timer)
  if (toast) timer = setTimeout(showNext, toast.milliseconds)
  changed.notify()
}

function showNext() {
  const toast = next
  next = undefined
  change(toast)
}
