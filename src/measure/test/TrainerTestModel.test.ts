import { expect, onTestFinished, test, vi } from 'vitest'
import { testPage } from '../../app/navigation/testPage'
import { deviceManager } from '../../device'
import { connectDevice } from '../../device/connectDevice'
import { SimulatedTrainer } from '../../device/simulated/SimulatedTrainer'
import { Simulation } from '../../device/simulated/Simulation'
import { setDevicePromptSound } from '../../media/speech'
import { LungTestModel } from './LungTestModel'

vi.mock('../../api', async (original) => ({ ...(await original<object>()), apiGet: vi.fn() }))
vi.mock('../../device/synchroniseTrainer', () => ({ synchroniseTrainer: vi.fn() }))
vi.mock('../../platform/wakeLock', () => ({ keepScreenOn: () => () => {} }))
vi.mock('../../platform/visibility', () => ({ onVisibilityChange: () => () => {} }))

test('a breath that the user leaves doesn’t count in the next test', async () => {
  vi.useFakeTimers()
  onTestFinished(() => {
    deviceManager.disconnectAllDevices()
    vi.useRealTimers()
  })
  setDevicePromptSound(false)
  void connectDevice(new SimulatedTrainer('NE01230003', 'NE', new Simulation()), 'tovu')
  await vi.advanceTimersByTimeAsync(2000)

  const begin = () => {
    const model = new LungTestModel(testPage({ firstTestKind: 1 }))
    model.start()
    return model
  }
  const left = begin()
  await vi.advanceTimersByTimeAsync(3500)
  expect(left.test.volume).toBeGreaterThan(0)
  left.dispose()
  const next = begin()
  await vi.advanceTimersByTimeAsync(2000)
  expect([next.test.outcome, next.test.result.trials]).toEqual([undefined, []])
  await vi.advanceTimersByTimeAsync(3000)
  expect(next.test.result.trials).toHaveLength(1)
})
