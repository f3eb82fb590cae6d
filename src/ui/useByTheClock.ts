import { useSyncExternalStore } from 'react'
import { Listeners } from '../platform/Listeners'

const ticks = new Listeners()
let timer: ReturnType<typeof setInterval> | undefined
let waiting = 0

/** One timer serves all who wait. */
function everySecond(run: () => void) {
  const stop = ticks.subscribe(run)
  if (waiting++ === 0) timer = setInterval(ticks.notify, 1000)
  return () => {
    stop()
    if (--waiting === 0) clearInterval(timer)
  }
}

/**
 * What the clock makes of something, such as the state of what has a deadline, drawn anew when that changes. Nobody
 * stores it.
 */
export const useByTheClock = <T extends string | number | boolean>(read: () => T): T =>
  useSyncExternalStore(everySecond, read)

/** The seconds until a moment, drawn anew as they pass; 0 once it's over. */
export const useSecondsUntil = (moment: number) =>
  useByTheClock(() => Math.max(0, Math.ceil((moment - Date.now()) / 1000)))
