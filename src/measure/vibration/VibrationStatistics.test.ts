/*
 * Checks the figures of a vibration against square waves whose results can be worked out by hand,
 * and the choice of the stretch of samples that is saved.
 */
import { expect, test } from 'vitest'
import { savedVibrationWindow } from './savedVibrationWindow'
import { VibrationStatistics } from './VibrationStatistics'

function figuresOf(samples: readonly number[]) {
  const statistics = new VibrationStatistics()
  for (const sample of samples) statistics.add(sample)
  return statistics.figures()
}

/** Swings 20 times a second. */
const wave = (high: number, low: number, cycles: number) =>
  new Array(cycles).fill([...new Array(12).fill(high), ...new Array(13).fill(low)]).flat()

// A cycle has 25 samples of 2 ms, so 20 cycles a second. The 20th turn comes at sample 251, giving
// 10 / 0.502 Hz; the next 20 turns take 250 samples, giving 20 Hz at sample 501, which is
// `QC_result`.
test('a wave is known by its frequency, its amplitude and the pressure around which it swings', () => {
  // It turns 41 times. The first peak is measured from no pressure at all, and comes a sample late.
  expect(figuresOf(wave(20, 10, 21))).toEqual({
    breathe_count: 525,
    FEF25: 10 / 0.502,
    FEF50: (10 / 0.502 + 20) / 2,
    FEF75: 20,
    ToVol: 10,
    AvVol: (20 + 40 * 10) / 41,
    PkVol: 20,
    FEV1: 10,
    AvSIn: (10 + 40 * 15) / 41,
    PkSIn: 15,
    QC_result: 501,
  })
})

// A swing has to exceed 0.5 to count, so exactly 0.5 never turns, and negative pressures are
// raised to 0. `QC_result` then keeps its initial 500.
test.each([
  ['no sample', []],
  ['a swing of half a cmH2O', wave(0.5, 0, 21)],
  ['negative pressures', wave(-2, -9, 21)],
])('%s measures nothing', (_, samples) => {
  expect(figuresOf(samples)).toEqual({
    breathe_count: samples.length,
    QC_result: 500,
    ...{ FEF25: 0, FEF50: 0, FEF75: 0, ToVol: 0, AvVol: 0, PkVol: 0, FEV1: 0, AvSIn: 0, PkSIn: 0 },
  })
})

// The saved index counts from the start of the window: 100,000 − 70,000 = 30,000. Near the end, as
// at 140,000 of 150,000, all samples are kept.
test.each([
  [40_000, 500, { start: 0, end: 40_000, maxFrequencyIndex: 500 }],
  [40_000, 35_000, { start: 0, end: 40_000, maxFrequencyIndex: 35_000 }],
  [150_000, 20_000, { start: 0, end: 60_000, maxFrequencyIndex: 20_000 }],
  [150_000, 100_000, { start: 70_000, end: 130_000, maxFrequencyIndex: 30_000 }],
  [150_000, 140_000, { start: 0, end: 150_000, maxFrequencyIndex: 140_000 }],
])('of %i samples, the fastest at %i, the wave around that one is saved', (count, fastest, saved) => {
  expect(savedVibrationWindow(count, fastest)).toEqual(saved)
})
