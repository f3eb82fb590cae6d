/*
 * Checks how the rows of a reply become places, totals, chart points and axis labels. The first
 * tests share three rows in which count, mean and days are 0 in different places, so that a mix-up
 * of these fields shows.
 */
import { expect, test } from 'vitest'
import { TrendReply, timeAxis, trendFigures, trendTickLabel } from './trendFigures'

const { rows } = TrendReply.fromJson({
  data: [
    { week: 0, start_time: '2026-12-01 00:00:00', total_count: 20, avg: 61.5, day: 2 },
    { week: 1, start_time: '2026-12-08 00:00:00', total_count: 0, avg: 0, day: 3 },
    { week: 2, start_time: '2026-12-15 00:00:00', total_count: 10, avg: 0, day: 1 },
  ],
})

test.each([
  ['1', rows, 30, 3, [{ x: 0, y: 61.5 }]],
  [
    '3,4',
    rows,
    30,
    3,
    [
      { x: 0, y: 20 },
      { x: 2, y: 10 },
    ],
  ],
  ['1', [], 0, 0, []],
])(
  'of train model %s only what was measured has a point, and only its days count',
  (trainModel, rows, totalBreaths, totalDays, points) => {
    // 30 is passed even with no rows, where the total must still be 0. The days are 2 + 1 = 3,
    // because the middle row has 3 days but a count of 0.
    expect(trendFigures(rows, 30, trainModel)).toEqual({ totalBreaths, totalDays, points })
  },
)

test('a row is labelled with the day on which it begins, but not of four', () => {
  // The value is cut to a whole index: 2.9 gives row 2, and 3 lies past the last row and gives no
  // text.
  expect([0, 2.9, 3].map((value) => trendTickLabel(value, rows))).toEqual(['2026-12-01', '2026-12-15', ''])
  expect(trendTickLabel(0, [...rows, rows[0]!])).toBe('')
})

test.each([
  [0, [0, 4, 8, 12]],
  [1, [1, 5, 9, 13]],
])('of thirteen rows counted from %i all have room, and every fourth carries its day', (first, labelled) => {
  // Thirteen places shared among at most four labels give a step of 13 / 4, rounded up to 4.
  // Counting from 1 must shift the ticks but not the days they show, since labels are looked up by
  // index and not by place.
  const thirteen = Array.from({ length: 13 }, (_, at) => ({
    ...rows[0]!,
    week: first + at,
    start_time: `day ${at}`,
  }))
  const { from, to, ticks } = timeAxis(thirteen)
  expect([from, to, ticks.map(({ at }) => at)]).toEqual([first - 0.5, first + 12.5, labelled])
  expect(ticks.map(({ text }) => text)).toEqual(['day 0', 'day 4', 'day 8', 'day 12'])
})

test('rows stand at their places in whatever order they come, and in their order where they name none', () => {
  const weeks = (...weeks: unknown[]) =>
    TrendReply.fromJson({ data: weeks.map((week) => ({ week, avg: 60 })) }).rows.map(({ week }) => week)
  // The text '0' counts as a place like a number does.
  expect(weeks(2, '0', 1)).toEqual([0, 1, 2])
  expect(weeks(null, undefined, 'second')).toEqual([0, 1, 2])
})
