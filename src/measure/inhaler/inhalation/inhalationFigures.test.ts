import { expect, test } from 'vitest'
import { steady } from '../../breath/testBreaths'
import { heldSeconds } from './heldSeconds'
import { InhalationFigures } from './InhalationFigures'
import { inhalationRates } from './inhalationRecord'

/** Flows in L/min, of which 48 to 72 are effective and 60 is best. */
test.each([
  ['the limits themselves', [48, 72], 0, 0, 0, 0],
  ['the best flow', steady(60, 50), 1, 1, 0, 0],
  ['a low flow until the end', steady(54, 50), 1, 0.9, 0, 0],
  ['low flows on both sides of a good one', [...steady(54, 10), 60, ...steady(54, 20)], 0.62, 0.56, 0.2, 0],
  ['peaks too high', [...steady(90, 5), 60, ...steady(90, 9), 60, 90], 0.04, 0.04, 0, 0.16],
])('what is effective, too low and too high: %s', (_, flows, eit, eiv, low, high) => {
  const figures = new InhalationFigures({ aeifMin: 48, aeifMax: 72, optimalFlow: 60 })
  // As a trainer sends them.
  for (const [index, flow] of flows.entries()) figures.add(index, Math.fround(flow / 60))
  expect(figures).toMatchObject({ eit, lowRunLongest: low, highRunLongest: high })
  expect(figures.eiv).toBeCloseTo(eiv, 3)
})

test.each([
  [5, [99, 100, 1099, 1100, 4100, 9000], [0, 1, 1, 2, 5, 5]],
  [5.5, [599, 600, 4599, 4600], [0, 1, 4, 5]],
  [0.5, [0, 600], [0, 0]],
])('of a hold of %d seconds count, after %j milliseconds, %j', (seconds, elapsed, counted) => {
  expect(elapsed.map((milliseconds) => heldSeconds(seconds, milliseconds))).toEqual(counted)
})

test('an inhalation of no time or volume has rates all the same', () => {
  expect(inhalationRates({ eit: 1, eiv: 1.2, volume: 2, samples: 100 })).toEqual({
    medicine_plrf_avg: 60,
    vol_rate: 60,
    bht_rate: 50,
    inhale_time: 2,
  })
  expect(inhalationRates({ eit: 0, eiv: 0, volume: 0, samples: 0 })).toEqual({
    medicine_plrf_avg: 0,
    vol_rate: 0,
    bht_rate: 0,
    inhale_time: 0,
  })
})
