/*
 * Checks how `CalendarPages` cuts days into months and weeks, with leap years, year ends and both
 * Sunday and Monday as first weekday.
 */
import { expect, test } from 'vitest'
import { CalendarPages } from './calendarDays'

// In the first row 1 February 2026 is a Sunday, so it stands in column 6 of a week from Monday; 6
// + 28 days need 5 lines.
test.each([
  ['month', 1, '2026-02-14', '2026-02-01', '2026-02-28', 6, 5],
  ['month', 0, '2026-02-14', '2026-02-01', '2026-02-28', 0, 4],
  ['month', 1, '2024-02-29', '2024-02-01', '2024-02-29', 3, 5],
  ['month', 1, '2025-12-31', '2025-12-01', '2025-12-31', 0, 5],
  ['week', 1, '2026-03-01', '2026-02-23', '2026-03-01', 0, 1],
  ['week', 0, '2026-03-01', '2026-03-01', '2026-03-07', 0, 1],
  ['week', 1, '2025-12-31', '2025-12-29', '2026-01-04', 0, 1],
] as const)(
  'a %s from weekday %d with %s shows %s to %s, from column %d on %d lines',
  (format, firstWeekday, day, from, to, column, lines) => {
    const pages = new CalendarPages(format, firstWeekday)
    const page = pages.pageOf(day)
    const days = pages.days(page)
    expect([days[0], days.at(-1)]).toEqual([from, to])
    expect([pages.column(from), pages.lines(page)]).toEqual([column, lines])
    // Neighbouring pages must have consecutive numbers.
    expect(pages.pageOf(to) + 1).toBe(pages.pageOf(pages.firstDay(page + 1)))
  },
)
