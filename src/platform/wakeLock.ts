import { log } from './log'
import { onVisibilityChange } from './visibility'

/** Keeps the screen on until the function it answers is called. Refused on a low battery, which harms nothing. */
export function keepScreenOn(): () => void {
  let wanted = true
  let lock: WakeLockSentinel | undefined

  // The browser takes the lock back whenever the app is hidden.
  const request = async () => {
    if (document.hidden) return
    try {
      lock = await navigator.wakeLock.request('screen')
      if (!wanted) lock.release()
    } catch (error) {
      log('screen may go dark', error)
    }
  }
  const stop = onVisibilityChange(request)
  request()

  return () => {
    wanted = false
    stop()
    lock?.release()
  }
}
