import { localTime } from '../src/platform/localTime'

/** Midnight, so many days ago. */
export function dayBefore(daysAgo: number): Date {
  const now = new Date()
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() - daysAgo)
}

/** Such as "2026-03-09". */
export const dayText = (moment: Date) => localTime(moment).slice(0, 10)

/** The last days, today at the end. */
export const lastDays = (count: number) =>
  Array.from({ length: count }, (_, index) => dayBefore(count - 1 - index))
