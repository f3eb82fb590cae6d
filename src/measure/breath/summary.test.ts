import { expect, test } from 'vitest'
import { BreathWaveProcessor } from './BreathWaveProcessor'
import { TrainModel } from './codes'
import { DeviceBreathResult } from './DeviceBreathResult'
import {
  backExtrapolatedVolume,
  computeFevVolumes,
  expiratoryFlows,
  oneSecondVolume,
  recentVolume,
  sampleAt,
} from './lungFigures'
import { bestTrialIndex, secondBestTrialIndex, summarizeBreathResult } from './summary'
import { breathOf, steady } from './testBreaths'

/** A trial with these figures, as if it had been measured. */
const trialWith = (figures: Partial<BreathWaveProcessor>) =>
  Object.assign(breathOf([1]), { fev1Volume: 1 }, figures)

test('the nearest sample stands for one beyond the end, zeros for one before the start', () => {
  const breath = breathOf([1, 2])
  expect(sampleAt(breath, 5)).toBe(breath.samples[1])
  expect(sampleAt(breath, -1)).toEqual({ pressure: 0, flow: 0, volume: 0 })
  expect(sampleAt(new BreathWaveProcessor(0), 0).volume).toBe(0)
})

test.each([
  [10, 0.2],
  [100, 0.8],
])('the end of %i samples of 1 L/s holds %f L', (samples, litres) => {
  expect(recentVolume(breathOf(steady(1, samples)))).toBeCloseTo(litres, 12)
})

test('FEV1, FEV3 and FEV6 count from where the peak points back to', () => {
  // 0.04 L at the peak of 2 L/s: the line reaches back by one sample, to index 1.
  const late = breathOf([0, 0, 2, ...steady(1, 400)])
  computeFevVolumes(late)
  expect(late.zeroIndex).toBe(1)
  expect([late.fev1Volume, late.fev3Volume, late.fev6Volume].map((volume) => volume.toFixed(2))).toEqual([
    '1.02',
    '3.02',
    '6.02',
  ])

  const peakFirst = breathOf([2, ...steady(1, 100)])
  expect(oneSecondVolume(peakFirst)).toBe(peakFirst.samples[50].volume)

  const short = breathOf(steady(1, 30))
  computeFevVolumes(short)
  expect([short.fev1Volume, short.fev3Volume, short.fev6Volume]).toEqual(Array(3).fill(short.volume))
})

test('the back-extrapolated volume lies between two samples', () => {
  // 0.09 L at the peak of 3 L/s: 1.5 samples before index 3, so halfway from 0.01 to 0.03 L.
  const breath = breathOf([0, 0.5, 1, 3])
  expect(backExtrapolatedVolume(breath)).toBeCloseTo(0.02, 12)
  expect(breath.zeroIndex).toBe(1)

  expect(backExtrapolatedVolume(breathOf([0, 0]))).toBe(1000)
})

test('the flows at the quarters of the volume are read between two samples', () => {
  // 0.38 L in all; the quarters lie between samples of 0.08, 0.16, 0.2, 0.24, 0.28 and 0.3 L.
  const flows = expiratoryFlows(breathOf([4, 4, 2, 2, 2, 1, 1, 1, 1, 1]))
  expect(flows.FEF25).toBeCloseTo(4, 12)
  expect(flows.FEF50).toBeCloseTo(2.5, 12)
  expect(flows.FEF75).toBeCloseTo(1.75, 12)
  expect(flows.MMEF).toBeCloseTo((0.3 - 0.16) / 0.08, 12)

  const inOneSample = expiratoryFlows(breathOf([3, 0.5]))
  expect(inOneSample.FEF25).toBeCloseTo(0.875, 12)
  expect(inOneSample.MMEF).toBe(0)
})

test('without trials only the count is known', () => {
  const result = new DeviceBreathResult({ breathe_count: 2, PkFlo: 5 })
  summarizeBreathResult(result)
  expect(result).toMatchObject({ breathe_count: 0, PkFlo: 5 })
})

const trials = () => [
  trialWith({ volume: 3, fev1Volume: 2.5, fev6Volume: 2.9, peakFlow: 6, peakPressure: 80, energy: 4 }),
  trialWith({
    volume: 4,
    fev1Volume: 2,
    fev6Volume: 3.5,
    peakFlow: 9,
    peakPressure: 60,
    energy: 2,
    qcCode: 2,
  }),
  trialWith({ volume: 3.5, fev1Volume: 2, fev6Volume: 3.4, peakFlow: 7.5, peakPressure: 70, energy: 3 }),
]

test.each([
  // The second trial has a quality flag, so it's never the best of a test.
  [TrainModel.inhaleTest, { PkFlo: 7.5, PkSIn: 70, PkVol: 4, AvVol: 3.5 }],
  [TrainModel.exhaleTest, { PkFlo: 6, PkSIn: 80, PkVol: 4, AvVol: 3.5, FEV1: 2.5 }],
  [TrainModel.inhaleTraining, { PkFlo: 9, PkSIn: 80, PkVol: 4, AvVol: 3.5, ToVol: 10.5 }],
])('the summary of train model %i', (train_model, expected) => {
  const result = new DeviceBreathResult({ train_model, trials: trials(), target_load: 1 })
  summarizeBreathResult(result)

  expect(result).toMatchObject({ breathe_count: 3, target_load: 3, AvFlo: 7.5, AvOpFlo: 7.5, ...expected })
  expect(result).toMatchObject({ AvSIn: 70, ToEne: 9, AvPow: 9 / 0.06 })
})

test('two trials have no mean optimal flow', () => {
  const result = new DeviceBreathResult({ trials: trials().slice(0, 2) })
  summarizeBreathResult(result)
  expect(result).toMatchObject({ AvFlo: 7.5, AvOpFlo: 0 })
})

test('the maximal ventilation keeps its own figures', () => {
  const trial = trialWith({
    breathCycles: 4,
    totalCycleSamples: 600,
    totalInhaledVolume: 6,
    meanBreathVolume: 1.5,
    minuteVentilation: 28,
  })
  const result = new DeviceBreathResult({ train_model: TrainModel.maximalVentilation, trials: [trial] })
  summarizeBreathResult(result)
  expect(result).toMatchObject({ PkVol: 30, AvVol: 28, AvPow: 20, ToVol: 1.5, ToEne: 600 })
})

test.each([
  ['an inhale test takes the largest, flagged or not', TrainModel.inhaleTest, [0, 2, 0], [1, 2]],
  ['an exhale test takes one without flags first', TrainModel.exhaleTest, [0, 2, 0], [0, 2]],
  ['of flagged trials the first of the largest', TrainModel.exhaleTest, [2, 2, 2], [1, 0]],
  ['the flagged ones come after the last without', TrainModel.exhaleTest, [4, 4, 0], [2, 1]],
  ['a training has no best', TrainModel.inhaleTraining, [0, 0, 0], [-1, -1]],
])('%s', (_, train_model, flags, [best, second]) => {
  const measured = trials().map((trial, index) => Object.assign(trial, { qcCode: flags[index] }))
  const result = new DeviceBreathResult({ train_model, trials: measured })

  expect(bestTrialIndex(result)).toBe(best)
  expect(secondBestTrialIndex(result)).toBe(second)
})
