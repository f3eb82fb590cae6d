/*
 * Pins the limits of the date wheels: which birthday is the latest on a given day, which allowed
 * date stands in for parts that don't fit, and where each wheel ends.
 */
import { expect, test } from 'vitest'
import { dateText } from '../../platform/dates'
import { latestBirthday } from './chooseDate'
import { dateWheels, fitDate } from './dateWheels'

// On the first of a month the day before is day 0, which `Date` turns into the last day of the
// previous month: 2024-01-01 leads to year 2023, month 0, day 0, and so to 2022-12-31.
test.each([
  { today: [2024, 6, 15], latest: '2023-06-14' },
  { today: [2024, 3, 1], latest: '2023-02-28' },
  { today: [2025, 3, 1], latest: '2024-02-29' },
  { today: [2024, 1, 1], latest: '2022-12-31' },
])('on $today the latest birthday is $latest', ({ today: [year, month, day], latest }) => {
  expect(latestBirthday(new Date(year!, month! - 1, day))).toBe(latest)
})

test.each([
  { shown: [2023, 2, 31], gives: '2023-02-28', why: 'the month is shorter' },
  { shown: [2024, 2, 30], gives: '2024-02-29', why: 'it is a leap year' },
  { shown: [1850, 5, 5], gives: '1900-01-01', why: 'it is too early' },
  { shown: [2024, 6, 15], gives: '2024-06-14', why: 'it is too late' },
  { shown: [Number.NaN], gives: '2024-06-14', why: 'it is no date' },
])('$shown becomes $gives because $why', ({ shown, gives }) => {
  expect(dateText(fitDate(shown, '1900-01-01', '2024-06-14'))).toBe(gives)
})

test('no wheel offers a date after the latest', () => {
  const lastLabels = (parts: number[]) =>
    dateWheels(parts, '1900-01-01', '2024-06-14', true).map((wheel) => wheel.at(-1)?.label)
  expect(lastLabels([2024, 6, 14])).toEqual(['2024年', '6月', '14日'])
  // May comes before the latest month, so its days run to 31 rather than 14.
  expect(lastLabels([2024, 5, 1])).toEqual(['2024年', '6月', '31日'])
  expect(lastLabels([2023, 2, 1])).toEqual(['2024年', '12月', '28日'])
})
