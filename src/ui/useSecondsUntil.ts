import { useSyncExternalStore } from 'react'

/** The seconds until a moment, drawn anew as they pass; 0 once it's over. */
export const useSecondsUntil = (moment: number) =>
  useSyncExternalStore(everySecond, () => Math.max(0, Math.ceil((moment - Date.now()) / 1000)))

function everySecond(run: () => void) {
  const timer = setInterval(run, 1000)
  return () => clearInterval(timer)
}
