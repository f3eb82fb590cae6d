/** A second counts a moment after it has begun. */
const FIRST_LOOK = 100

/** How many whole seconds of a hold have counted after so many milliseconds. The last ones are always whole. */
export function heldSeconds(seconds: number, elapsed: number): number {
  const whole = Math.floor(seconds)
  const toCome = Math.ceil((1000 * seconds + FIRST_LOOK - elapsed) / 1000) - 1
  return Math.min(whole, Math.max(0, whole - toCome))
}
