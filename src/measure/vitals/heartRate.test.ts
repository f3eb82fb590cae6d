import { expect, test } from 'vitest'
import { effectiveSeconds, heartRateSummary, heartRateZoneColour } from './heartRate'

test.each([
  [59, 60, 100, '#333333'],
  [60, 60, 100, '#30c22e'],
  [91, 60, 100, '#30c22e'],
  [92, 60, 100, '#f6b535'],
  [99, 60, 100, '#f6b535'],
  [100, 60, 100, '#fa5151'],
  [139, 100, 150, '#30c22e'],
  [140, 100, 150, '#f6b535'],
])('a heart rate of %i, which should lie between %i and %i, is %s', (rate, lower, upper, colour) => {
  expect(heartRateZoneColour(rate, lower, upper)).toBe(colour)
})

test('only what was measured within the limits counts, but all readings are told', () => {
  const readings = [
    { oxygen: 95, rate: 55 },
    { oxygen: 96, rate: 110 },
    { oxygen: 97, rate: 125 },
    { oxygen: 97, rate: 200 },
    { oxygen: 127, rate: 130 },
    { oxygen: 98, rate: 255 },
  ]
  const limits = { lower: 60, upper: 180 }
  expect(heartRateSummary(readings, limits)).toEqual({
    oxygen_heartbeat: readings.map(({ oxygen, rate }) => [oxygen, rate]),
    avgHeartRate: 117.5,
    maxHeartRate: 125,
  })
  expect(effectiveSeconds(readings, limits)).toBe(2)
  // Without a limit for the heart, 255 still means that nothing was measured.
  expect(heartRateSummary(readings, { lower: 60, upper: 255 }).maxHeartRate).toBe(200)
  expect(heartRateSummary([], limits)).toEqual({ oxygen_heartbeat: [], avgHeartRate: 0, maxHeartRate: 0 })
})
