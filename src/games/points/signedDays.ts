const WEEK = 7

/** How many of a week's days have their tick. A whole week makes room for the next one as long as today's is missing. */
export function signedDays(streak: number, signedToday: boolean): number {
  return streak === WEEK && !signedToday ? 0 : Math.min(streak, WEEK)
}
