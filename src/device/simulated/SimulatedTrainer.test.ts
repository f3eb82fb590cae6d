/*
 * Drives a simulated trainer through a `DeviceLink` on fake time and checks what the app is told.
 * `connect` builds a fresh simulation, trainer and link, and `send` writes framed commands to that
 * link. Whatever the link tells lands in `told`, a name followed by its values. The tests then
 * advance the clock past the trainer's own delays, such as the 2.5 seconds before a first breath,
 * before they compare.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DeviceLink } from '../DeviceLink'
import { Command } from '../protocol/codes'
import { inhalerPayload, trainingPayload, vibrationStartPayload } from '../protocol/commands'
import { firmwareChunkPayload, firmwarePayload } from '../protocol/firmware'
import { buildFrame } from '../protocol/frames'
import type { Tell } from '../protocol/reports'
import { joinWifiPayload, wifiStatusPayload } from '../protocol/wifi'
import type { Patient } from './breaths'
import { SimulatedTrainer } from './SimulatedTrainer'
import { Simulation } from './Simulation'

let simulation: Simulation
let trainer: SimulatedTrainer
let link: DeviceLink
let told: unknown[][]
const tell: Tell = (name, ...values) => void told.push([name, ...values])
const send = (payload: readonly number[]) => link.writeFrame(buildFrame(payload))

beforeEach(() => {
  vi.useFakeTimers()
  return connect('NE0001')
})

/**
 * Replaces the shared variables, so a test can call it again for a trainer of another name. The
 * two calls marked `void` aren't awaited, because only the lines after them move the fake clock.
 */
async function connect(name: string) {
  told = []
  simulation = new Simulation()
  trainer = new SimulatedTrainer(name, 'NE', simulation)
  void trainer.connect(0)
  await vi.advanceTimersByTimeAsync(100)
  link = new DeviceLink(trainer, tell)
  void link.discover()
  await vi.advanceTimersByTimeAsync(2000)
}

afterEach(() => {
  trainer.disconnect()
  link.dispose()
  vi.useRealTimers()
})

test('installs a firmware that arrived whole, and restarts with it', async () => {
  const image = Uint8Array.from({ length: 300 }, (_, i) => i)
  send(firmwarePayload(image, 51, 0))
  for (const offset of [0, 128, 256]) send(firmwareChunkPayload(image, offset))
  send(firmwarePayload(image, 51, 1))
  await vi.advanceTimersByTimeAsync(5000)
  expect(told).toEqual([
    ['onUpdateCallBack', 4],
    ['onSendUpdateFileCallBack', 1],
    ['onSendUpdateFileCallBack', 1],
    ['onSendUpdateFileCallBack', 1],
    ['onUpdateCallBack', 5],
    ['onUpdateCallBack', 7],
  ])
  expect(trainer).toMatchObject({ connected: false, mcuVersion: 51 })
})

test('refuses a firmware with a chunk missing', async () => {
  const image = new Uint8Array(300)
  send(firmwarePayload(image, 51, 0))
  send(firmwareChunkPayload(image, 128))
  send(firmwarePayload(image, 51, 1))
  await vi.advanceTimersByTimeAsync(5000)
  // The first entry, the answer to the opening command, is left out.
  expect(told.slice(1)).toEqual([
    ['onSendUpdateFileCallBack', 0],
    ['onUpdateCallBack', 0],
  ])
})

test.each([
  ['password', 1],
  ['short', 0],
])('joins a network with the password %j: %i', async (password, result) => {
  send(joinWifiPayload('home', password))
  // A join takes 6 seconds to succeed, so asking sooner would give 0 for the good password too.
  await vi.advanceTimersByTimeAsync(7000)
  send(wifiStatusPayload())
  await vi.advanceTimersByTimeAsync(500)
  expect(told).toEqual([['onWifiProvision', result]])
})

test('streams the pressure of a vibration without losing a sample', async () => {
  send(vibrationStartPayload(1, 32, 180))
  // The first exhalation starts after 1.5 seconds and the others every 6, so the tenth ends at 1.5
  // + 54 + 3.5 = 59 seconds and an eleventh would start at 61.5. Points 0 to 1750 both count,
  // which makes 1751 samples.
  await vi.advanceTimersByTimeAsync(61_000)
  expect(told[0]).toEqual(['onBreathMode', 8, 1, 1])
  const samples = told.filter(([name]) => name === 'onExhaleValue')
  // Ten exhalations of 3.5 seconds, 500 samples in each second.
  expect(samples.length).toBe(10 * 1751)
})

test('lets the patient breathe again who stopped in the middle, and counts what is left', async () => {
  send(trainingPayload(4, 2, 20, 2))
  // The breath starts at 2.5 seconds and is stopped at 3. It's repeated from 5.5 to 7.9 under the
  // same number, so one of two is left.
  await vi.advanceTimersByTimeAsync(3000)
  trainer.stopBreathing()
  await vi.advanceTimersByTimeAsync(2000)
  expect(told.some(([name]) => name === 'onBreathMode')).toBe(false)
  await vi.advanceTimersByTimeAsync(4000)
  trainer.leaveRun()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(told.filter(([name]) => name === 'onBreathMode')).toEqual([
    ['onBreathMode', 4, 2, 1],
    ['onBreathMode', 0, 0, 0],
  ])
})

const inhaledSamples = () =>
  told.filter(([name, , , , flow]) => name === 'onBreathePoint' && Number(flow) > 0)
const modes = () => told.filter(([name]) => name === 'onBreathMode').map(([, ...values]) => values)

/** An inhaler's load and the seconds that it wants decide how fast somebody inhales, in L/min. */
test.each<[Patient, string, number, number, number]>([
  ['healthy', 'a powder', 18, 3, 63],
  ['weak', 'a powder', 18, 3, 23],
  ['healthy', 'a spray', 3, 5, 29],
  ['weak', 'a spray', 3, 5, 29],
])('lets a %s patient inhale %s and hold the breath', async (patient, _, load, seconds, peak) => {
  simulation.set({ patient })
  send(inhalerPayload(load, seconds))
  // This moment must fall into the 12 seconds of holding. The weak patient with a spray is the
  // tightest case: 1.8 L at 0.485 L/s are in after 3.7 seconds, so that run ends at 18.2, just
  // after this check at 18.
  await vi.advanceTimersByTimeAsync(2500 + 1000 * seconds + 10_500)
  expect(Math.round(60 * Math.max(...inhaledSamples().map(([, , , , flow]) => Number(flow))))).toBe(peak)
  expect(modes()).toEqual([[21, 1, 1]])
  await vi.advanceTimersByTimeAsync(2000)
  expect(modes()).toEqual([
    [21, 1, 1],
    [21, 1, 0],
    [0, 0, 0],
  ])
})

test.each([
  ['NE0001', false],
  ['GA0001', true],
])('a stopped inhalation is followed by another one on %s: %s', async (name, goesOn) => {
  await connect(name)
  send(inhalerPayload(18, 3))
  await vi.advanceTimersByTimeAsync(6000)
  send([Command.stop])
  await vi.advanceTimersByTimeAsync(1000)
  const before = inhaledSamples().length
  await vi.advanceTimersByTimeAsync(5000)
  expect(inhaledSamples().length > before).toBe(goesOn)
  // On the GA trainer the first stop only ends the breath that is running; the second finds none
  // and leaves the run.
  send([Command.stop])
  send([Command.stop])
  await vi.advanceTimersByTimeAsync(1000)
  expect(modes().at(-1)).toEqual([0, 0, 0])
})
