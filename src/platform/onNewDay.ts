import { localDate } from './dates'
import { onVisibilityChange } from './visibility'

/** In milliseconds. Clocks are a little apart: asked at midnight sharp, the back end may still tell of the day before. */
export const BACK_END_FOLLOWS = 10_000

/** Tells at midnight which day was today before, or, when the app was out of sight then, as soon as the user comes back. */
export function onNewDay(react: (before: string) => void): () => void {
  let today = localDate()
  let timer: ReturnType<typeof setTimeout>
  const look = () => {
    clearTimeout(timer)
    timer = setTimeout(look, new Date().setHours(24, 0, 0, 0) - Date.now())
    const before = today
    today = localDate()
    if (today !== before) react(before)
  }
  look()
  const stopWatching = onVisibilityChange(look)
  return () => {
    clearTimeout(timer)
    stopWatching()
  }
}
