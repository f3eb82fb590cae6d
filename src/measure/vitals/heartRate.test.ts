import { expect, test } from 'vitest'
import { effectiveSeconds, heartRateColour, heartRateSummary, heartRateZone } from './heartRate'

test.each([
  [59, '#333333'],
  [60, '#30c22e'],
  [155, '#30c22e'],
  [156, '#f6b535'],
  [179, '#f6b535'],
  [180, '#fa5151'],
])('a heart rate of %i, of at most 180, is %s', (rate, colour) => {
  expect(heartRateColour(rate, 180)).toBe(colour)
})

test.each([
  [98, 0],
  [99, 1],
  [144, 1],
  [145, 2],
  [162, 3],
  [180, 4],
])('a heart rate of %i at the age of 40 is in zone %i', (rate, zone) => {
  expect(heartRateZone(rate, 40)).toBe(zone)
})

test('only rates within the limits count, but all readings are told', () => {
  const readings = [
    { oxygen: 95, rate: 55 },
    { oxygen: 96, rate: 120 },
    { oxygen: 97, rate: 200 },
  ]
  expect(heartRateSummary(readings, 180)).toEqual({
    oxygen_heartbeat: [
      [95, 55],
      [96, 120],
      [97, 200],
    ],
    avgHeartRate: 120,
    maxHeartRate: 120,
  })
  expect(effectiveSeconds(readings, 180)).toBe(1)
  expect(heartRateSummary([], 180)).toEqual({ oxygen_heartbeat: [], avgHeartRate: 0, maxHeartRate: 0 })
})
