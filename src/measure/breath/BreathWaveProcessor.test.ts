/*
 * Feeds `BreathWaveProcessor` hand-made samples and checks the figures that grow with them, then
 * the choice of G by trainer and the way back from a stored curve. Volumes follow from 0.02 s a
 * sample, so a flow of 1 L/s adds 0.02 L.
 */
import { expect, test } from 'vitest'
import { BreathWaveProcessor } from './BreathWaveProcessor'
import { breathParamGForDevice } from './breathParamG'
import { rebuildTrials } from './curveRecords'
import { DeviceBreathResult } from './DeviceBreathResult'

test('lost samples take the values of the one that follows', () => {
  const breath = new BreathWaveProcessor(14)
  breath.addSample(1, 4, 0.1)
  breath.addSample(2, 6, 0.2)
  breath.addSample(5, 10, 0.5)

  // The breath starts at index 1, so a zero sample fills place 0. Indexes 3 and 4 are lost and
  // become copies of sample 5, each adding 0.5 × 0.02 = 0.01 L.
  expect(breath.samples.map(({ pressure }) => pressure)).toEqual([0, 4, 6, 10, 10, 10])
  expect(breath.samples.map(({ volume }) => volume.toFixed(3))).toEqual([
    '0.000',
    '0.002',
    '0.006',
    '0.016',
    '0.026',
    '0.036',
  ])
})

test('a repeated or late sample is not counted again', () => {
  const breath = new BreathWaveProcessor(14)
  for (const index of [0, 1, 2, 2, 1, 3]) breath.addSample(index, 10, 1)

  expect(breath.samples).toHaveLength(4)
  expect(breath.volume).toBeCloseTo(0.08, 12)
})

test('index 0 starts the breath anew and keeps its clock reading', () => {
  const breath = new BreathWaveProcessor(11)
  breath.startTime = 123
  breath.addSample(1, 1, 0)
  // A new processor starts with a peak of 3, which a pressure of 1 doesn't exceed. After a reset
  // the peak starts from 0, so the same pressure then counts.
  expect(breath.peakPressure).toBe(3)

  breath.addSample(0, 1, 0)
  expect(breath).toMatchObject({ peakPressure: 1, startTime: 123, paramG: 11, samples: [{ pressure: 1 }] })
})

test('peaks, power and energy', () => {
  const breath = new BreathWaveProcessor(11)
  breath.addSample(0, 20, -1.5)
  // The peak pressure is 20 − 1.5 × 11 = 3.5. Power is negative while the flow is, so its peak
  // stays 0, though the energy does fall.
  expect(breath).toMatchObject({ peakPressure: 3.5, peakFlow: -1.5, peakPower: 0 })
  expect(breath.samples).toEqual([{ pressure: 20, flow: -1.5, volume: -0.03 }])

  breath.addSample(1, 30, 1.5)
  // 30 + 1.5 × 11 = 46.5. The peak flow keeps its sign, as an equally strong flow doesn't replace
  // it.
  expect(breath).toMatchObject({ peakPressure: 46.5, peakFlow: -1.5 })
  expect(breath.peakPower).toBeCloseTo(4.41300555, 10)
  expect(breath.energy).toBeCloseTo((30 - 20) * 1.5 * 0.09806679 * 0.02, 10)
})

test('maximal ventilation counts the breaths, each from its second sample or a strong one on', () => {
  const breath = new BreathWaveProcessor(0, 6)
  let index = 0
  const feed = (...flows: number[]) => {
    for (const flow of flows) breath.addSample(index++, 0, flow)
    return breath.breathCycles
  }

  // Two samples of −0.2 end the inhaling; the last 0.2 is only the first sign of a new breath. The
  // next one confirms it, while −1 and 1.2 are strong enough to change the phase at once.
  expect(feed(0.5, 0.5, -0.2, -0.2, -0.2, 0.2)).toBe(0)
  expect(feed(0.2)).toBe(1)
  expect(feed(-1, 1.2)).toBe(2)
})

test('minute ventilation is estimated once, after 6 seconds', () => {
  const breath = new BreathWaveProcessor(0, 6)
  let index = 0
  const cycle = [...Array(50).fill(1), ...Array(50).fill(-1)]
  for (const flow of [...cycle, ...cycle, ...cycle]) breath.addSample(index++, 0, flow)
  // A breath is booked when the next one begins, so after 300 samples only two are complete and
  // the estimate is still due.
  expect(breath.minuteVentilation).toBe(0)

  for (const flow of [...cycle, ...cycle]) breath.addSample(index++, 0, flow)
  // Three breaths of 1 L in 300 samples.
  expect(breath.minuteVentilation).toBeCloseTo(30, 10)
  // The fourth breath adds to the totals but leaves the estimate as it was, since that is made
  // only while it is 0.
  expect(breath).toMatchObject({ breathCycles: 4, totalCycleSamples: 400 })
  expect(breath.meanBreathVolume).toBeCloseTo(1, 10)
})

test.each([
  ['RA1234', 113, 14, 14],
  ['RA1234', 114, 11, 9],
  ['rc1234', 114, 11, 9],
  ['RB1234', 36, 11, 9],
  ['XWD1234', 35, 14, 14],
  ['NE01A5', 46, 11, 9],
  ['NF01A5', 45, 14, 14],
  ['', 200, 14, 14],
])(
  'trainer "%s" with firmware %i: G is %i inhaling and %i exhaling',
  (name, mcuVersion, inhaling, exhaling) => {
    // The model letters may stand anywhere in the name and in either case, and the firmware named
    // in the table already counts as freer.
    expect(breathParamGForDevice({ name, mcuVersion }, true)).toBe(inhaling)
    expect(breathParamGForDevice({ name, mcuVersion }, false)).toBe(exhaling)
  },
)

test('a stored curve gives its breaths back', () => {
  const points: [number, number][] = [
    [1, 20],
    [2, 30],
  ]
  const result = new DeviceBreathResult({ pointArray: [{ timeStart: 0, targetLoad: 3, points }] })
  const [breath] = rebuildTrials(result, 9)

  // Points hold flow before pressure. With a G of 9 the second gives 30 + 2 × 9 = 48, and the
  // volume is (1 + 2) × 0.02 = 0.06 L.
  expect(breath).toMatchObject({ peakFlow: 2, peakPressure: 48 })
  expect(breath.volume).toBeCloseTo(0.06, 12)
})
