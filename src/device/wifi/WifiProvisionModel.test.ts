import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { testPage } from '../../navigation/testPage'
import { log } from '../../platform/log'
import { connectDevice } from '../connectDevice'
import { deviceManager } from '../DeviceManager'
import { SimulatedTrainer } from '../simulated/SimulatedTrainer'
import { Simulation } from '../simulated/Simulation'
import { WifiProvisionModel } from './WifiProvisionModel'

vi.mock('../synchroniseTrainer', () => ({ synchroniseTrainer: vi.fn() }))
vi.mock('../../platform/log', () => ({ log: vi.fn() }))

let trainer: SimulatedTrainer

beforeEach(async () => {
  vi.useFakeTimers()
  trainer = new SimulatedTrainer('NE010001', 'NE', new Simulation())
  void connectDevice(trainer, 'tovu')
  await vi.advanceTimersByTimeAsync(2000)
})

afterEach(() => {
  deviceManager.disconnectAllDevices()
  vi.useRealTimers()
})

function open(password: string) {
  const model = new WifiProvisionModel(testPage({ ssid: '"home", 2', password }))
  model.start()
  return model
}

test('asks until the trainer has joined, for a minute at most, and can try again', async () => {
  const model = open('short')
  await vi.advanceTimersByTimeAsync(59_000)
  expect(model.state).toBe('joining')
  await vi.advanceTimersByTimeAsync(1500)
  expect(model.state).toBe('failed')

  Object.assign(model.args, { password: 'long enough' })
  model.join()
  await vi.advanceTimersByTimeAsync(11_000)
  expect(model.state).toBe('joined')
  model.dispose()
})

test('asks nothing more when the page has closed', async () => {
  const model = open('short')
  await vi.advanceTimersByTimeAsync(6000)
  const send = vi.spyOn(deviceManager, 'send')
  model.dispose()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(send).not.toHaveBeenCalled()
})

test('a password never gets into the log, even when it can’t be sent', async () => {
  const { command } = deviceManager.connections.tovu.link!.discovery.characteristics
  vi.spyOn(command!, 'write').mockRejectedValue(new Error('refused'))
  const model = open('XYZ')
  await vi.advanceTimersByTimeAsync(3000)
  model.dispose()
  const logged = JSON.stringify(vi.mocked(log).mock.calls)
  expect(logged).toContain('write failed')
  expect(logged).not.toMatch(/XYZ|88,89,90/)
})
