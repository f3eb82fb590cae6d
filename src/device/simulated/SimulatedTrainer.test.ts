import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DeviceLink } from '../DeviceLink'
import { trainingPayload, vibrationStartPayload } from '../protocol/commands'
import { firmwareChunkPayload, firmwarePayload } from '../protocol/firmware'
import { buildFrame } from '../protocol/frames'
import type { Tell } from '../protocol/reports'
import { joinWifiPayload, wifiStatusPayload } from '../protocol/wifi'
import { SimulatedTrainer } from './SimulatedTrainer'
import { Simulation } from './Simulation'

let trainer: SimulatedTrainer
let link: DeviceLink
let told: unknown[][]
const tell: Tell = (name, ...values) => void told.push([name, ...values])
const send = (payload: readonly number[]) => link.writeFrame(buildFrame(payload))

beforeEach(async () => {
  vi.useFakeTimers()
  told = []
  trainer = new SimulatedTrainer('NE0001', 'NE', new Simulation())
  void trainer.connect(0)
  await vi.advanceTimersByTimeAsync(100)
  link = new DeviceLink(trainer, tell)
  void link.discover()
  await vi.advanceTimersByTimeAsync(2000)
})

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
  await vi.advanceTimersByTimeAsync(7000)
  send(wifiStatusPayload())
  await vi.advanceTimersByTimeAsync(500)
  expect(told).toEqual([['onWifiProvision', result]])
})

test('streams the pressure of a vibration without losing a sample', async () => {
  send(vibrationStartPayload(1, 32, 180))
  await vi.advanceTimersByTimeAsync(61_000)
  expect(told[0]).toEqual(['onBreathMode', 8, 1, 1])
  const samples = told.filter(([name]) => name === 'onExhaleValue')
  // Ten exhalations of 3.5 seconds, 500 samples in each second.
  expect(samples.length).toBe(10 * 1751)
})

test('lets the patient breathe again who stopped in the middle, and counts what is left', async () => {
  send(trainingPayload(4, 2, 20, 2))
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
