import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { deviceManager } from '../../../device'
import { layerStack } from '../../../ui/layers/LayerStack'
import { hideToast, toasts } from '../../../ui/overlays/toast'
import { ExerciseRun } from './ExerciseRun'
import { STANDARD_LIMITS } from './planLimits'

vi.mock('../../../device', async (original) => ({
  ...(await original<object>()),
  startOximeterReading: () => {},
}))
vi.stubGlobal('document', {})
const listen = vi.spyOn(deviceManager, 'addDeviceListener')
const hasOximeter = vi.spyOn(deviceManager, 'bleDeviceOfType')

let run: ExerciseRun
let hints: [second: number, zone: string][]

beforeEach(() => {
  vi.useFakeTimers()
  hasOximeter.mockReturnValue(true)
  hints = []
  begin()
})

afterEach(() => {
  run.dispose()
  layerStack.set([])
  vi.useRealTimers()
})

function begin(rate = { lower: 70, upper: 130 }) {
  run = new ExerciseRun((zone) => hints.push([run.seconds, zone]))
  run.limits = { ...STANDARD_LIMITS, rate }
}

/** One second each. */
function read(...readings: (readonly [oxygen: number, rate: number])[]) {
  for (const reading of readings) {
    vi.advanceTimersByTime(1000)
    listen.mock.lastCall![0].onOximeterData!(...reading)
  }
}

const readFor = (seconds: number, rate: number) =>
  read(...Array.from({ length: seconds }, () => [97, rate] as const))

test('only what is measured while the video plays counts, and of that no heart beyond its limits', () => {
  read([97, 100])
  run.setPlaying(true)
  read([97, 80], [96, 90], [95, 60], [0, 0])
  run.setPlaying(false)
  read([97, 120], [97, 120])
  run.setPlaying(true)
  read([127, 255], [98, 255], [97, 130], [97, 131])
  // The end of the video is told together with its pause.
  run.setPlaying(false)
  run.setPlaying(false)
  read([97, 125])

  expect(run.result).toEqual({
    totalSeconds: 8,
    effectiveSeconds: 3,
    points: {
      oxygen_heartbeat: [
        [97, 80],
        [96, 90],
        [95, 60],
        [0, 0],
        [127, 255],
        [98, 255],
        [97, 130],
        [97, 131],
      ],
      avgHeartRate: 100,
      maxHeartRate: 130,
    },
  })
  expect(run.vitals).toMatchObject({ highest: { oxygen: 97, rate: 131 }, lowest: { oxygen: 95, rate: 60 } })
})

test('who rests sees how their heart slows down, and no figure that is none any more', () => {
  run.setPlaying(true)
  read([97, 140])
  run.setPlaying(false)
  read([97, 82])
  expect(run.vitals.now).toEqual({ oxygen: 97, rate: 82 })
  read([127, 255])
  expect(run.vitals.now).toEqual({ oxygen: 0, rate: 0 })
  read([97, 45])
  vi.advanceTimersByTime(5000)
  expect(run.vitals.now, 'the oximeter is silent').toEqual({ oxygen: 0, rate: 0 })
  expect([hints, layerStack.layers]).toEqual([[[1, 'alarming']], []])
})

test('without an oximeter every second counts in which the video plays', () => {
  hasOximeter.mockReturnValue(false)
  begin()
  for (const seconds of [90, 30]) {
    run.setPlaying(true)
    vi.advanceTimersByTime(1000)
    run.setPlaying(true)
    vi.advanceTimersByTime((seconds - 1) * 1000)
    run.setPlaying(false)
    vi.advanceTimersByTime(5000)
  }
  expect(run.result).toEqual({ totalSeconds: 120, effectiveSeconds: 120, points: {} })
})

test.each([
  [0, 'low', []],
  [69, 'low', [301, 364]],
  [70, 'onTarget', [1]],
  [117, 'onTarget', [1]],
  [118, 'high', [1, 64, 127, 190, 253, 316, 379]],
  [130, 'alarming', [1]],
])('a heart rate of %i for 400 seconds is told as %s after %j', (rate, zone, seconds) => {
  run.setPlaying(true)
  readFor(400, rate)
  expect(hints).toEqual(seconds.map((second) => [second, zone]))
})

test('an alarm silences all hints, and comes again a second after it was read', () => {
  run.setPlaying(true)
  readFor(1, 140)
  readFor(2, 120)
  run.alarmWasRead()
  readFor(3, 140)
  expect(hints).toEqual([
    [1, 'alarming'],
    [4, 'alarming'],
  ])
})

test('as long as no doctor has set a limit, no heart is too fast', () => {
  begin(STANDARD_LIMITS.rate)
  run.setPlaying(true)
  readFor(3, 254)
  expect(hints).toEqual([[1, 'high']])
})

test('a silent oximeter is told of as soon as the video plays', () => {
  hideToast()
  vi.advanceTimersByTime(20_000)
  expect(toasts.current()).toBeUndefined()
  run.setPlaying(true)
  vi.advanceTimersByTime(1000)
  expect(toasts.current()?.text).toContain('血氧仪没有数据')
})
