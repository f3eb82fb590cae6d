import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type BreathLimits, DeviceBreathResult, TrainModel } from '../breath'
import { TrainingRun } from './TrainingRun'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

/** What happened to the phone, in the order in which it did. */
type Message = (run: TrainingRun) => void

const SAMPLES = 100

const wait =
  (milliseconds: number): Message =>
  () =>
    vi.advanceTimersByTime(milliseconds)

const sample =
  (breath: number, point: number, flow: number): Message =>
  (run) => {
    vi.advanceTimersByTime(20)
    run.onBreathePoint(breath, point, 20, flow)
  }

/** Two seconds at this flow, in L/s. */
const blow = (breath: number, flow = 1) =>
  Array.from({ length: SAMPLES }, (_, point) => sample(breath, point, flow))

const end =
  (remaining: number): Message =>
  (run) =>
    run.onBreathMode(4, 3, remaining)

const idle: Message = (run) => run.onBreathMode(0, 0, 0)
const lost: Message = (run) => run.trainerLost()
const hidden: Message = (run) => run.interrupt()

const start = wait(1500)
const wholeRun = [start, ...blow(1, 1), end(2), ...blow(2, 1.5), end(1), ...blow(3, 2), end(0)]

function replay(
  messages: readonly Message[],
  limits?: BreathLimits,
  trainModel: number = TrainModel.exhaleTraining,
) {
  const told: string[] = []
  const run = new TrainingRun(new DeviceBreathResult({ train_model: trainModel }), 3, {
    paramG: () => 9,
    limits: () => limits,
    onBreathEnd: ({ volume }, refused) => told.push(`${refused ? 'refused' : 'taken'} ${volume.toFixed(1)}`),
    onBreathStalled: () => told.push('stalled'),
    onHalt: (why) => told.push(why),
    onSensorFault: () => told.push('sensorFault'),
    onComplete: () => told.push('complete'),
  })
  for (const message of messages) message(run)
  return { run, told }
}

const wholeRunTold = ['taken 2.0', 'taken 3.0', 'taken 4.0', 'complete']

test('the breaths that the trainer counts make a result, and nothing changes it afterwards', () => {
  const { run, told } = replay([...wholeRun, end(0), idle, ...blow(4), end(0), lost, hidden])
  expect(told).toEqual(wholeRunTold)
  expect(run.result).toMatchObject({ breathe_count: 3, PkFlo: 2 })
  expect([run.remaining, run.volume.toFixed(1)]).toEqual([0, '9.0'])
})

const afterFirstBreath = SAMPLES + 2
const [firstBreath, others] = [wholeRun.slice(0, afterFirstBreath), wholeRun.slice(afterFirstBreath)]

test.each<[string, Message[]]>([
  ['a count before the first breath', [start, end(3), ...wholeRun]],
  ['repeated samples', [start, ...wholeRun.slice(1).flatMap((message) => [message, message])]],
  [
    'samples that come after the end of their breath',
    [...firstBreath, sample(1, 98, 1), sample(1, 99, 1), ...others],
  ],
  ['an end reported again', [...firstBreath, end(2), ...others]],
  [
    'an end reported again as the next breath begins',
    [...firstBreath, ...others.slice(0, 5), end(2), ...others.slice(5)],
  ],
  ['a damaged report of more breaths than there are', [...firstBreath, end(250), ...others]],
  ['the loss of a first sample', [...firstBreath, ...others.slice(1)]],
  ['the loss of the last report', [...wholeRun.slice(0, -1), idle]],
  [
    'samples that wait while the page is held up',
    [...firstBreath, ...others.slice(0, 40), wait(1100), ...others.slice(40)],
  ],
  [
    'a breath that stalls, once it’s repeated',
    [...firstBreath, ...blow(2).slice(0, 40), wait(1200), ...others],
  ],
])('%s cost nothing', (_, messages) => {
  const { run, told } = replay(messages)
  expect(told.filter((event) => event !== 'stalled')).toEqual(wholeRunTold)
  expect(run.result.ToVol).toBeCloseTo(9, 1)
})

test.each<[string, Message[], string[]]>([
  [
    'a lost report costs its own breath only',
    [...firstBreath.slice(0, -1), wait(2500), ...others],
    ['stalled', 'taken 3.0', 'taken 4.0', 'complete'],
  ],
  [
    'a breath that stalls counts for nothing, even if the trainer counts it',
    [...firstBreath, ...blow(2).slice(0, 40), wait(1200), sample(2, 95, 1), end(1)],
    ['taken 2.0', 'stalled'],
  ],
  [
    'a breath during which the app was hidden is dropped, whatever still arrives of it',
    [
      ...firstBreath,
      ...blow(2).slice(0, 40),
      hidden,
      ...blow(2).slice(60),
      end(1),
      hidden,
      ...blow(3, 2),
      end(0),
    ],
    ['taken 2.0', 'taken 4.0', 'complete'],
  ],
  [
    'a trainer that leaves tells it over and over',
    [...firstBreath, idle, idle, lost],
    ['taken 2.0', 'deviceLeft'],
  ],
  [
    'a trainer may leave before the last breath',
    [...wholeRun.slice(0, 2 * afterFirstBreath - 1), idle],
    ['taken 2.0', 'taken 3.0', 'deviceLeft'],
  ],
  [
    'a trainer lost in mid-breath takes that breath along, and comes back for the next',
    [...firstBreath, ...blow(2).slice(0, 40), lost, wait(5000), ...others],
    ['taken 2.0', 'trainerLost', 'taken 3.0', 'taken 4.0', 'complete'],
  ],
  [
    'a sensor that measures before anybody can breathe is faulty',
    [wait(900), ...wholeRun.slice(1)],
    ['sensorFault'],
  ],
])('%s', (_, messages, told) => {
  expect(replay(messages).told).toEqual(told)
})

test('a breath that no one can blow is refused, but moves games by its lowered figures', () => {
  const limits = { mip: 20, mep: 300, fvc_fivc: 2.5, pef_pif: 1.8, rate: 2 }
  const { run, told } = replay(wholeRun, limits)
  expect(told).toEqual(['taken 2.0', 'refused 1.5', 'refused 2.0', 'complete'])
  expect(run.result).toMatchObject({ breathe_count: 1, PkFlo: 1 })
  expect(run.lastBreath).toMatchObject({ peakFlow: 1, peakPressure: 38 })

  const inhaled = replay(wholeRun.slice(0, afterFirstBreath), limits, TrainModel.inhaleTraining)
  expect(inhaled.told).toEqual(['refused 2.0'])
  expect(inhaled.run.lastBreath?.peakPressure).toBe(14.5)
})
