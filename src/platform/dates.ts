/** As dates and clocks write their figures. */
export const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0')

/** Year, month and day. */
export type DateParts = readonly number[]

/** "2026-03-09", or "2026-03" without a day, so that texts compare as the dates do. */
export const dateText = (parts: DateParts) => parts.map(twoDigits).join('-')

export const partsOfDate = (date: string): DateParts => date.split('-').map(Number)

/** The calendar date of this moment where the user is. */
export const localDate = (moment = new Date()) =>
  dateText([moment.getFullYear(), moment.getMonth() + 1, moment.getDate()])

/** Date and time as the back end writes them and pages show them: "2026-03-09 08:05:00". */
export function localTime(moment: Date): string {
  // Swedes write them so too.
  return moment.toLocaleString('sv-SE')
}

/** The date of a moment that `localTime` or the back end has written. */
export const dateOf = (moment: string) => moment.slice(0, 'yyyy-MM-dd'.length)

/** The moment that a date and a time name, in milliseconds. Where they name no zone it's this one, or the user's own. */
export function momentOf(text = '', zone = ''): number | undefined {
  const parts = /^(\d{4}-\d\d-\d\d)(?:[T ](\d\d:\d\d.*?)(Z|[+-]\d\d:?\d\d)?)?$/.exec(text.trim())
  const moment = parts ? Date.parse(`${parts[1]}T${parts[2] ?? '00:00'}${parts[3] ?? zone}`) : Number.NaN
  return Number.isNaN(moment) ? undefined : moment
}
