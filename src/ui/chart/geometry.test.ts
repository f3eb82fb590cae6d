import { expect, test } from 'vitest'
import { coughFlowChart, flowVolumeChart, inhalerFlowChart, pressureWaveChart } from './breathCharts'
import { ChartRange, plotOf, ticks } from './geometry'

test.each([
  ['flow over volume', flowVolumeChart(), { yMin: -1, yMax: 13, yStep: 1, xMax: 8, xStep: 1, xEnd: 9 }],
  ['coughs', coughFlowChart(), { yMin: 0, yMax: 400, yStep: 40, xMax: 2, xStep: 1, xEnd: 3 }],
  ['inhaler', inhalerFlowChart(64.2), { yMin: 0, yMax: 70, yStep: 10, xMax: 4, xStep: 1, xEnd: 5 }],
  ['pressure', pressureWaveChart(5), { yMin: 0, yMax: 30, yStep: 6, xMax: 5, xStep: 1, xEnd: 5 }],
])('the %s chart starts with whole steps', (_, { range }, expected) => {
  expect({ ...range, xEnd: range.xEnd }).toMatchObject(expected)
})

test('a range grows to hold every point and never shrinks', () => {
  const { range } = pressureWaveChart(5)
  range.include(6, 32.5)
  range.include(1, 3)
  expect(range).toMatchObject({ yMin: 0, yMax: 32.5, yStep: 6.5, xMax: 6, xStep: 1.2 })
  expect(ticks(range.yMin, range.yMax, range.yStep)).toEqual([0, 6.5, 13, 19.5, 26, 32.5])
  range.include(1, -2.5)
  expect(range).toMatchObject({ yMin: -2.5, yMax: 32.5, yStep: 7 })
})

test('the numbers of an inhalation stay where they are, however long and strong it is', () => {
  const { range } = inhalerFlowChart(40)
  expect(range.include(5, 50)).toBe(false)
  expect(range.include(5.02, 61)).toBe(true)
  range.include(5.04, -3)
  expect(range).toMatchObject({ xEnd: 6, xStep: 1, yMin: -10, yMax: 70, yStep: 10 })
})

test('rounding never costs the last tick', () => {
  expect(ticks(0, 0.3, 0.1)).toHaveLength(4)
  expect(ticks(1.1, 3.3, 1.1)).toHaveLength(3)
})

test('a range narrower than its number of steps still has steps', () => {
  const range = new ChartRange({ look: 'wave', yMin: 0, yMax: 1, yDivisions: 4, xMax: 1, xDivisions: 2 })
  expect(range).toMatchObject({ yStep: 0.25, yMax: 1, xStep: 0.5, xMax: 1 })
})

test('values are placed between the margins', () => {
  const plot = plotOf(flowVolumeChart().range, 1000, 1000)
  expect([plot.x(0), plot.x(9)]).toEqual([100, 950])
  expect([plot.y(-1), plot.y(6), plot.y(13)].map(Math.round)).toEqual([900, 500, 100])
})
