import { expect, test, vi } from 'vitest'
import { flowVolumeChart } from '../../ui/chart'
import { type BreathLimits, TrainModel } from '../breath'
import { exhalation } from '../breath/testBreaths'
import { BreathTest, type TestOutcome } from './BreathTest'

/** What happened to the phone, in the order in which it did. */
type Message = (test: BreathTest) => void

const sample =
  (breath: number, point: number, flow: number): Message =>
  (test) =>
    test.onBreathePoint(breath, point, 3 + 2 * flow, flow)

const blow = (breath: number, peakFlow = 6) =>
  exhalation(peakFlow, 320).map((flow, point) => sample(breath, point, flow))

const end =
  (remaining: number): Message =>
  (test) =>
    test.onBreathMode(2, 3, remaining)

const idle: Message = (test) => test.onBreathMode(0, 0, 0)
const lost: Message = (test) => test.trainerLost()
const hidden: Message = (test) => test.interrupt()

const wholeTest = [...blow(1, 6), end(2), ...blow(2, 5.9), end(1), ...blow(3, 6.1), end(0)]

function replay(messages: readonly Message[], limits?: BreathLimits) {
  const outcomes: TestOutcome[] = []
  const rests: boolean[] = []
  const chart = flowVolumeChart()
  const breathTest = new BreathTest(TrainModel.exhaleTest, {
    chart,
    paramG: () => 9,
    limits: () => limits,
    onBreathEnd: (restNow) => rests.push(restNow),
    onOver: (outcome) => outcomes.push(outcome),
  })
  for (const message of messages) message(breathTest)
  return { breathTest, chart, outcomes, rests }
}

test('three breaths make a result, and the idle trainer changes nothing about it', () => {
  const { breathTest, chart, outcomes, rests } = replay([
    ...wholeTest,
    idle,
    lost,
    hidden,
    ...blow(4),
    end(0),
  ])
  expect(outcomes).toEqual(['complete'])
  expect(rests).toEqual([true, true, false])
  expect(breathTest.result.trials.map(({ peakFlow }) => peakFlow)).toEqual([6, 5.9, 6.1])
  expect(breathTest.result.trials.map(({ qcCode }) => qcCode)).toEqual([0, 0, 0])
  expect(chart.live.map(({ points }) => points.length)).toEqual([320, 320, 320])
  expect(chart.live.map(({ colour }) => colour)).toEqual(['#a0da7c', '#ffb400', '#0296ff'])
})

test('a trainer may end every breath by going idle, or never say how many are left', () => {
  for (const breathEnd of [idle, end(0)]) {
    const { breathTest, outcomes, rests } = replay([...blow(1), breathEnd, ...blow(2), breathEnd])
    expect([breathTest.result.trials.length, outcomes]).toEqual([2, []])
    for (const message of [...blow(3), breathEnd]) message(breathTest)
    expect([outcomes, rests]).toEqual([['complete'], [true, true, false]])
  }
})

const [first, ...others] = wholeTest
test.each<[string, Message[]]>([
  ['repeated samples', wholeTest.flatMap((message) => [message, message])],
  ['a repeated start', [first!, first!, ...others]],
  [
    'samples that come after the end of their breath',
    [...blow(1), end(2), sample(1, 318, 4), sample(1, 319, 4), ...wholeTest.slice(321)],
  ],
  [
    'an end reported again as the next breath begins',
    [...wholeTest.slice(0, 323), end(2), ...wholeTest.slice(323)],
  ],
  ['an end before any breath', [end(3), ...wholeTest]],
  ['the loss of a first sample', [...wholeTest.slice(0, 321), ...wholeTest.slice(322)]],
])('%s cost nothing', (_, messages) => {
  const { breathTest, chart, outcomes } = replay(messages)
  expect(outcomes).toEqual(['complete'])
  expect(breathTest.result.trials.map(({ samples }) => samples.length)).toEqual([320, 320, 320])
  expect(chart.live.map(({ points }) => points.length)).toEqual([320, 320, 320])
})

test.each<[string, Message[], TestOutcome | undefined]>([
  ['the trainer goes idle before the first breath', [idle], 'deviceLeft'],
  ['the trainer goes idle between breaths', [...blow(1), end(2), idle], 'deviceLeft'],
  ['only the end of the last breath is lost', [...wholeTest.slice(0, -1), idle], 'complete'],
  ['the end of an earlier breath is lost', [...wholeTest.filter((_, at) => at !== 320), idle], 'deviceLeft'],
  ['the connection is lost in the middle of a breath', blow(1).slice(0, 50).concat(lost), 'trainerLost'],
  ['the app is hidden in the middle of a breath', blow(1).slice(0, 50).concat(hidden), 'interrupted'],
  ['the app is hidden between breaths', [...blow(1), end(2), hidden], undefined],
])('when %s', (_, messages, outcome) => {
  expect(replay(messages).breathTest.outcome).toBe(outcome)
})

test('a breath that no one can blow ends the test without a result', () => {
  const limits = { mip: 0, mep: 300, fvc_fivc: 9, pef_pif: 15, rate: 1 }
  const { breathTest } = replay([...blow(1, 14), end(2), ...blow(2, 16), end(1)], limits)
  expect(breathTest.outcome).toBe('beyondLimits')
  expect(breathTest.result.trials).toHaveLength(1)
})

test('a trainer that is idle while it is prepared for coughs has not left the test', () => {
  const onOver = vi.fn()
  const coughs = new BreathTest(TrainModel.coughPeakFlow, {
    chart: flowVolumeChart(),
    paramG: () => 9,
    onOver,
  })
  for (const message of [idle, ...blow(1), end(2)]) message(coughs)
  expect(onOver).not.toHaveBeenCalled()
  idle(coughs)
  expect(onOver).toHaveBeenCalledWith('deviceLeft')
})

test('the curve of a cough runs over time, in L/min', () => {
  const chart = flowVolumeChart()
  const cough = new BreathTest(TrainModel.coughPeakFlow, { chart, paramG: () => 9, onOver: () => {} })
  for (const message of [sample(1, 0, 0), sample(1, 1, 2), sample(1, 3, 3.5)]) message(cough)
  expect(chart.live[0]!.points.at(-1)).toEqual({ x: 0.06, y: 210 })
})
