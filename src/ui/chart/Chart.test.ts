import { expect, test } from 'vitest'
import { flowVolumeChart } from './charts'

test('a breath that begins again replaces its own curve and no other', () => {
  const chart = flowVolumeChart()
  chart.beginLiveSeries(0, 'green')
  chart.addChartPoint(1, 2)
  chart.beginLiveSeries(1, 'orange')
  chart.addChartPoint(0.5, 3)
  chart.addChartPoint(0.6, 4)
  expect(chart.liveSeriesPointCount).toBe(2)

  chart.beginLiveSeries(1, 'blue')
  expect(chart.live).toMatchObject([{ points: [{ x: 1, y: 2 }] }, { colour: 'orange', points: [] }])

  chart.keepLiveSeries(0)
  expect(chart.liveSeriesPointCount).toBe(0)
})

test('a point can be given to a series that is not the newest', () => {
  const chart = flowVolumeChart()
  const first = chart.beginLiveSeries(0, 'blue')
  chart.beginLiveSeries(1, 'grey')
  chart.addChartPoint(1, 14, first)
  expect(first.points).toEqual([{ x: 1, y: 14 }])
  expect(chart.range.yMax).toBe(14)
})
