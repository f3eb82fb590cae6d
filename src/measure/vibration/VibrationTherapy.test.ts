/*
 * Replays sequences of trainer messages, app calls and pauses on a fresh therapy, and checks what
 * it has become. Each event is a function that gets the therapy, so a test reads as a list of what
 * happened. Time is faked and moves only when a test advances it, which decides where one
 * exhalation ends and when a cough may be requested again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { VibrationTherapy } from './VibrationTherapy'

/** What happened to the phone, in the order in which it did. */
type Event = (therapy: VibrationTherapy) => void

const start: Event = (therapy) => therapy.begin()
/**
 * Mode 8 with both counts at 1 is what takes a waiting therapy to running.
 */
const vibrates: Event = (therapy) => therapy.onBreathMode(8, 1, 1)
const idle: Event = (therapy) => therapy.onBreathMode(0, 0, 0)
const lost: Event = (therapy) => therapy.leave()
const clear: Event = (therapy) => therapy.clear()
const pause =
  (milliseconds: number): Event =>
  () =>
    void vi.advanceTimersByTime(milliseconds)
const blow =
  (samples = 1): Event =>
  (therapy) => {
    // The clock stands still in this loop, so however many samples there are, they belong to one
    // exhalation.
    for (let sample = 0; sample < samples; sample++) therapy.onExhaleValue(15)
  }
/**
 * 900 ms is beyond the 800 ms that part two exhalations, so each sample here starts a new one.
 */
const exhalations = (count: number) => Array.from({ length: count }, () => [blow(), pause(900)]).flat()

const onLeft = vi.fn()
const onCoughDue = vi.fn()

beforeEach(() => {
  vi.useFakeTimers()
  onLeft.mockReset()
  onCoughDue.mockReset().mockResolvedValue(undefined)
})
afterEach(() => void vi.useRealTimers())

function replay(...events: Event[]) {
  const therapy = new VibrationTherapy({ onLeft, onCoughDue })
  for (const event of events) event(therapy)
  return therapy
}

// After the events come the expected state, the number of samples and how often `onLeft` was
// called. In the last row, 1 sample instead of 10 shows that `clear` dropped the first run.
test.each<[string, Event[], VibrationTherapy['state'], number, number]>([
  ['only the trainer can say that it runs', [start, blow()], 'waiting', 0, 0],
  ['it runs', [start, vibrates, blow()], 'running', 1, 0],
  ['the trainer leaves', [start, vibrates, blow(), idle, blow()], 'left', 1, 1],
  ['the trainer refuses to start', [start, idle], 'left', 0, 1],
  ['the trainer is lost and then idle', [start, vibrates, lost, idle], 'left', 0, 1],
  ['there is nothing to leave before the start', [idle, lost], 'idle', 0, 0],
  ['the app has ended it', [start, vibrates, blow(), clear, idle, blow()], 'idle', 0, 0],
  ['it runs a second time', [start, vibrates, blow(9), clear, start, vibrates, blow()], 'running', 1, 0],
])('%s', (_, events, state, samples, left) => {
  const therapy = replay(...events)
  expect(therapy).toMatchObject({ state, samples: { length: samples }, statistics: { count: samples } })
  expect(therapy.sweep.chart.live[0]!.points).toHaveLength(samples)
  expect(onLeft).toHaveBeenCalledTimes(left)
})

test('it can be saved after five seconds', () => {
  // Five seconds at 2 ms a sample are 2500 samples, so 2499 fall just short.
  expect(replay(start, vibrates, blow(2499)).canSave).toBe(false)
  expect(replay(start, vibrates, blow(2500))).toMatchObject({ canSave: true, seconds: 5 })
})

test('a pause of more than 0.8 seconds separates two exhalations', () => {
  // The 500 ms pause joins its neighbours and the 900 ms one splits them, which makes 2.
  const therapy = replay(start, vibrates, blow(), pause(500), blow(), pause(900), blow())
  expect(therapy.exhalations).toBe(2)
})

test('every tenth exhalation asks for a cough, but not while the last request is still heeded', async () => {
  // Lets the test decide when the spoken request ends.
  let spoken = () => {}
  onCoughDue.mockReturnValue(new Promise<void>((resolve) => (spoken = resolve)))
  const therapy = replay(start, vibrates, ...exhalations(9))
  const go = (count: number) => {
    for (const event of exhalations(count)) event(therapy)
  }
  expect(onCoughDue).not.toHaveBeenCalled()
  // Reaches the 20th exhalation. The 10th asks for a cough; the 20th is passed over because that
  // request hasn't settled.
  go(11)
  expect(onCoughDue).toHaveBeenCalledTimes(1)
  spoken()
  // The 10 seconds without a prompt begin once the request has settled. The async variant lets
  // that promise continue first, so that its timer exists before the clock moves on.
  await vi.advanceTimersByTimeAsync(10_000)
  go(10)
  expect(onCoughDue).toHaveBeenCalledTimes(2)
})

test('a sweep of four seconds fades under the next one', () => {
  // Samples 1 to 2001 fill the sweep from 0 to 4 seconds; the 2002nd starts the next at 0.
  const { chart } = replay(start, vibrates, blow(2002)).sweep
  // The series have swapped roles: the first now holds the faded sweep, the second the new one.
  expect(chart.live).toMatchObject([
    { colour: 'rgb(0 0 0 / 12%)', points: { length: 2001, 2000: { x: 4, y: 15 } } },
    { colour: '#2196f3', points: [{ x: 0, y: 15 }] },
  ])
  expect(chart.cursor).toBe(0)
})
