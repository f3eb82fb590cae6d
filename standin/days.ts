/** Midnight, so many days ago. */
export function dayBefore(daysAgo: number): Date {
  const now = new Date()
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() - daysAgo)
}

/** The last days, today at the end. */
export const lastDays = (count: number) =>
  Array.from({ length: count }, (_, index) => dayBefore(count - 1 - index))
