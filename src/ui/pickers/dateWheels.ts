/*
 * Keeps a date within two limits and builds the options of its three wheels. `fitDate` turns what
 * the wheels show into a date that exists; `dateWheels` works out from such a date how far the
 * months and days may go. Months count from 1 here, unlike those of `Date`.
 */
import { type DateParts, dateText, partsOfDate } from '../../platform/dates'
import type { PickerOption } from './Wheel'

/** The nearest date that exists and lies between the two. What is no date at all becomes the latest. */
export function fitDate(
  [year = NaN, month = NaN, day = NaN]: DateParts,
  earliest: string,
  latest: string,
): DateParts {
  // Day 0 of the month after, as `Date` counts months from 0: 2023 and 2 give 28.
  const lastDay = new Date(year, month, 0).getDate()
  const date = dateText([year, month, Math.min(day, lastDay)])
  // With the year first and each part padded, dates compare as text in the order of time.
  if (date.includes('NaN') || date > latest) return partsOfDate(latest)
  return partsOfDate(date < earliest ? earliest : date)
}

const monthNames = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec']

/** The choices for year, month and day while the wheels show `parts`. */
export function dateWheels(
  parts: DateParts,
  earliest: string,
  latest: string,
  chinese: boolean,
): PickerOption[][] {
  const [year, month] = parts as [number, number]
  const [firstYear, firstMonth, firstDay] = partsOfDate(earliest) as [number, number, number]
  const [lastYear, lastMonth, lastDay] = partsOfDate(latest) as [number, number, number]
  const inFirstYear = year === firstYear
  const inLastYear = year === lastYear
  const inFirstMonth = inFirstYear && month === firstMonth
  // The year has to match too: with 2024-06-14 as the latest date, June 2023 keeps its 30 days.
  const inLastMonth = inLastYear && month === lastMonth
  return [
    range(firstYear, lastYear, (value) => (chinese ? `${value}年` : `${value}`)),
    range(inFirstYear ? firstMonth : 1, inLastYear ? lastMonth : 12, (value) =>
      chinese ? `${value}月` : monthNames[value - 1]!,
    ),
    range(inFirstMonth ? firstDay : 1, inLastMonth ? lastDay : new Date(year, month, 0).getDate(), (value) =>
      chinese ? `${value}日` : `${value}`,
    ),
  ]
}

export function range(from: number, to: number, label: (value: number) => string): PickerOption[] {
  // Both ends count, hence the added 1: from 1 to 12 gives 12 options.
  return Array.from({ length: to - from + 1 }, (_, at) => ({ value: from + at, label: label(from + at) }))
}
