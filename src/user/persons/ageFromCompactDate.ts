/**
 * Whole years since a date of birth written as YYYYMMDD. The age rises on the day after the birthday: the back end
 * counts the same way.
 */
export function ageFromCompactDate(birthday: string, today = new Date()): number {
  const years = today.getFullYear() - Number(birthday.slice(0, 4))
  const months = today.getMonth() + 1 - Number(birthday.slice(4, 6))
  const days = today.getDate() - Number(birthday.slice(6, 8))
  const reached = months > 0 || (months === 0 && days > 0)
  return Math.max(0, reached ? years : years - 1)
}
