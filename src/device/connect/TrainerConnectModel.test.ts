import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { testPage } from '../../navigation/testPage'
import { replaceBluetooth } from '../../platform/bluetooth'
import { fireEvent } from '../../ui/events'
import { layerStack } from '../../ui/layers/LayerStack'
import { toasts } from '../../ui/overlays/toast'
import { deviceManager } from '../DeviceManager'
import { ContactSelectedEvent } from '../deviceEvents'
import { SimulatedBluetooth } from '../simulated/SimulatedBluetooth'
import { SimulatedTrainer } from '../simulated/SimulatedTrainer'
import { Simulation } from '../simulated/Simulation'
import { TrainerConnectModel } from './TrainerConnectModel'

vi.mock('../synchroniseTrainer', () => ({ synchroniseTrainer: vi.fn() }))

const simulation = new Simulation()
let trainer: SimulatedTrainer
let other: SimulatedTrainer
let chosen: SimulatedTrainer
let central: SimulatedBluetooth
let model: TrainerConnectModel
const close = vi.fn()

beforeEach(async () => {
  vi.useFakeTimers()
  close.mockClear()
  trainer = new SimulatedTrainer('WC0001', 'WC', simulation)
  other = new SimulatedTrainer('RA0002', 'WC', simulation)
  chosen = new SimulatedTrainer('NE0003', 'NE', simulation)
  central = new SimulatedBluetooth([trainer, other], {
    adapter: 'on',
    checkAdapter: async () => 'on',
    onAdapterChange: () => () => {},
    choose: async () => chosen,
  })
  replaceBluetooth(central)
  model = new TrainerConnectModel(testPage(undefined, close))
  Object.assign(model.page, { isCurrent: true })
  model.start()
  await vi.advanceTimersByTimeAsync(1000)
})

afterEach(() => {
  model.dispose()
  deviceManager.disconnectAllDevices()
  layerStack.set([])
  vi.useRealTimers()
})

test('looks for trainers again and again until one is connected', async () => {
  expect(model.devices).toEqual([trainer, other])
  other.inReach = false
  await vi.advanceTimersByTimeAsync(4000)
  expect(model.devices).toEqual([trainer, other])
  await vi.advanceTimersByTimeAsync(4500)
  expect(model.devices).toEqual([trainer])

  void model.connect(trainer)
  await vi.advanceTimersByTimeAsync(9000)
  expect(central.scanning).toBe(false)
})

test('keeps what was chosen from the browser’s list, which no scan finds', async () => {
  chosen.inReach = false
  void model.choose()
  await vi.advanceTimersByTimeAsync(40_000)
  expect(model.devices).toEqual([trainer, other, chosen])
})

test('closes when the trainer knows who is measured', async () => {
  void model.connect(trainer)
  void model.connect(other)
  expect(toasts.current()?.text).toBe('有设备正在连接中')
  await vi.advanceTimersByTimeAsync(1000)
  expect(layerStack.layers).toHaveLength(1)
  expect(close).not.toHaveBeenCalled()
  fireEvent(new ContactSelectedEvent())
  await vi.advanceTimersByTimeAsync(0)
  expect(layerStack.layers).toEqual([])
  expect(close).toHaveBeenCalledOnce()
})

test('closes after 10 seconds when the trainer says nothing', async () => {
  void model.connect(trainer)
  await vi.advanceTimersByTimeAsync(9000)
  expect(close).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1500)
  expect(layerStack.layers).toEqual([])
  expect(close).toHaveBeenCalledOnce()
})

test('stays open for who takes the box away', async () => {
  void model.connect(trainer)
  await vi.advanceTimersByTimeAsync(1000)
  layerStack.layers[0]!.back()
  await vi.advanceTimersByTimeAsync(0)
  fireEvent(new ContactSelectedEvent())
  await vi.advanceTimersByTimeAsync(20_000)
  expect(close).not.toHaveBeenCalled()
  expect(trainer.connected).toBe(true)
})

test('a lost trainer leaves the page ready for another one', async () => {
  void model.connect(trainer)
  await vi.advanceTimersByTimeAsync(1000)
  trainer.disconnect()
  await vi.advanceTimersByTimeAsync(0)
  expect(toasts.current()?.text).toBe('设备已断开')
  expect(layerStack.layers).toEqual([])
  expect(close).not.toHaveBeenCalled()
  void model.connect(other)
  await vi.advanceTimersByTimeAsync(1000)
  expect(other.connected).toBe(true)
})

test('a trainer out of reach gives up its place after 20 seconds', async () => {
  trainer.inReach = false
  void model.connect(trainer)
  await vi.advanceTimersByTimeAsync(19_000)
  expect(model.selected).toBe(trainer)
  await vi.advanceTimersByTimeAsync(1000)
  expect(toasts.current()?.text).toContain('连接超时,请重试')
  expect(model.selected).toBeUndefined()
  expect(central.scanning).toBe(true)
})
