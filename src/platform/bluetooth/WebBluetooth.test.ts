/*
 * Checks `WebBluetooth` against fakes of the browser's chooser, device and characteristic. A test
 * gets its peripheral through `choose`, as the app does, and then makes the fake behind it fail,
 * hang or send bytes. Fake timers stand in for the waiting where connecting is tested.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { WebBluetooth } from './WebBluetooth'

/** As much of the browser's Bluetooth as the app touches. */
class FakeBluetooth extends EventTarget {
  requestDevice = vi.fn()
  getAvailability = async () => true
}

class FakeDevice extends EventTarget {
  id = '1'
  name = 'WC1'
  gatt = {
    connected: false,
    connect: vi.fn(async () => {}),
    disconnect: vi.fn(),
    getPrimaryServices: vi.fn(async () => [] as unknown[]),
  }
}

const wanted = { namePrefixes: ['WC'], services: ['0000ffe0-0000-1000-8000-00805f9b34fb'] }

async function choose(device: FakeDevice) {
  const browser = new FakeBluetooth()
  browser.requestDevice.mockResolvedValue(device)
  const chosen = await new WebBluetooth(browser as unknown as Bluetooth).choose(wanted)
  return chosen!
}

afterEach(() => vi.useRealTimers())

test.each([
  ['NotFoundError', undefined],
  ['SecurityError', 'SecurityError'],
])('a chooser that ends with %s', async (name, thrown) => {
  const browser = new FakeBluetooth()
  browser.requestDevice.mockRejectedValue(new DOMException('', name))
  const chosen = new WebBluetooth(browser as unknown as Bluetooth).choose(wanted)
  // A closed list resolves to undefined and passes through; any other failure must reject, and is
  // compared by its name.
  expect(await chosen.catch((error) => error.name)).toBe(thrown)
})

test('gives up on a device out of reach, and lets it go when it answers after all', async () => {
  vi.useFakeTimers()
  const device = new FakeDevice()
  let answer = () => {}
  device.gatt.connect.mockImplementation(() => new Promise<void>((resolve) => (answer = resolve)))
  // The expectation is attached before the clock moves, so that the rejection is already handled
  // when it comes.
  const failed = expect((await choose(device)).connect(20_000)).rejects.toThrow('No answer')
  await vi.advanceTimersByTimeAsync(20_000)
  await failed

  // Giving up has itself disconnected once. Only what the late answer causes is to be counted.
  device.gatt.disconnect.mockClear()
  answer()
  await vi.advanceTimersByTimeAsync(0)
  expect(device.gatt.disconnect).toHaveBeenCalledOnce()
})

test('tries again when the first attempt fails at once', async () => {
  vi.useFakeTimers()
  const device = new FakeDevice()
  device.gatt.connect.mockRejectedValueOnce(new DOMException('', 'NetworkError'))
  const connected = (await choose(device)).connect(20_000)
  // Covers the pause of 500 ms after the first failure; the second attempt then succeeds.
  await vi.advanceTimersByTimeAsync(1000)
  await connected
  expect(device.gatt.disconnect).not.toHaveBeenCalled()
})

test('reads notifications that are part of a larger buffer', async () => {
  const characteristic = Object.assign(new EventTarget(), {
    uuid: 'x',
    value: undefined as DataView | undefined,
    startNotifications: vi.fn(async () => {}),
  })
  const device = new FakeDevice()
  device.gatt.getPrimaryServices.mockResolvedValue([
    { uuid: 's', getCharacteristics: async () => [characteristic] },
  ])
  const [service] = await (await choose(device)).services()
  const received: number[][] = []
  const stop = await service.characteristics[0].subscribe((bytes) => received.push([...bytes]))

  // The view covers only the middle two of four bytes. Reading the whole buffer would let the 9s
  // through.
  characteristic.value = new DataView(Uint8Array.of(9, 1, 2, 9).buffer, 1, 2)
  characteristic.dispatchEvent(new Event('characteristicvaluechanged'))
  stop()
  // Comes after `stop`, so it must not add a second entry.
  characteristic.dispatchEvent(new Event('characteristicvaluechanged'))
  expect(received).toEqual([[1, 2]])
})
