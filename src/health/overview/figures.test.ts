import { expect, test } from 'vitest'
import {
  comparisonText,
  computeIndicatorChartRange,
  indicatorChart,
  scoreGrade,
  splitDuration,
} from './figures'

test.each([
  [undefined, false, ''],
  [0, false, '0秒'],
  [59, false, '59秒'],
  [60, false, '1分钟'],
  [3725, false, '62分钟 5秒'],
  [3599, true, '0小时'],
  [10_799, true, '2小时'],
])('%s seconds (a total: %s) are "%s"', (seconds, isTotal, text) => {
  const parts = splitDuration(seconds, isTotal)
  expect(parts.map(({ value, unit }) => `${value}${unit}`).join(' ')).toBe(text)
})

test.each([
  [0, 0, '较昨日持平'],
  [4, 3, '较昨日提升33%'],
  [3, 400, '较昨日下降99%'],
  [1000, 999, '较昨日提升小于1%'],
  [5, 0, '较昨日提升5次'],
  [0, 4, '较昨日下降100%'],
  // Dividing first would make it 28.999….
  [129, 100, '较昨日提升29%'],
  [-80, -60, '较昨日下降33%'],
])('%d after %d is "%s"', (current, previous, text) => {
  expect(comparisonText(current, previous, '昨日', '次')).toBe(text)
})

test.each([
  [10.5, 'bad'],
  [10, 'great'],
  [7.5, 'great'],
  [7.49, 'fine'],
  [4.9, 'not_good'],
  [2.4, 'not_good'],
  [2.39, 'bad'],
])('a score of %d is %s', (score, grade) => {
  expect(scoreGrade(score)).toBe(grade)
})

const DAY = 86_400
const MONDAY = 20_000 * DAY

const indicatorOf = (values: number[], ceiling?: number) => ({
  ceiling,
  line_data: values.map((value, at) => ({ date_ts: MONDAY + at * DAY, value })),
})

test.each([
  [7, 1],
  [8, 5],
  [31, 5],
  [32, 10],
])('the dates below %d days are %d days apart', (days, apart) => {
  const { intervalX, minX, maxX } = computeIndicatorChartRange(indicatorOf(Array(days).fill(1)))
  expect([intervalX / DAY, minX, maxX]).toEqual([apart, MONDAY, MONDAY + (days - 0.5) * DAY])
})

test.each([
  [undefined, [2, 6], { minY: 2, maxY: 10, intervalY: 1.6 }],
  [100, [40, 90], { minY: 40, maxY: 100, intervalY: 12 }],
])('below a ceiling of %s the values %j take this axis', (ceiling, values, axis) => {
  expect(computeIndicatorChartRange(indicatorOf(values, ceiling))).toMatchObject(axis)
})

test.each([
  ['rises from the lowest value', [40, 90], 100, [40, 52, 64, 76, 88, 100]],
  ['never tells the same number twice', [8, 9], 10, [8, '', 9, '', 10, '']],
  ['rises from 0 where no value is below the ceiling', [100], 100, [0, 20, 40, 60, 80, 100]],
  ['reaches the highest value where all are above the ceiling', [300, 350], 10, [0, 70, 140, 210, 280, 350]],
])('the axis of an indicator %s', (_, values, ceiling, levels) => {
  const { y } = indicatorChart(indicatorOf(values, ceiling))!
  expect(y.ticks.map(({ text }) => text)).toEqual(levels.map(String))
})

test('a value without its day is left out, and a few tests in a quarter don’t crowd the dates', () => {
  const line_data = [{ value: 3 }, { date_ts: MONDAY, value: 0 }, { date_ts: MONDAY + 80 * DAY, value: 5 }]
  const chart = indicatorChart({ line_data })!
  expect(chart.points.map(({ y, dot }) => [y, dot])).toEqual([
    [0, false],
    [5, true],
  ])
  expect(chart.x.from).toBe(MONDAY)
  expect(chart.x.ticks.length).toBeLessThan(8)
  expect(indicatorChart({ line_data: [] })).toBeUndefined()
})
