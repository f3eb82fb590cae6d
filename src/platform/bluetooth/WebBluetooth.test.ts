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
  expect(await chosen.catch((error) => error.name)).toBe(thrown)
})

test('ends an attempt to connect that takes too long', async () => {
  vi.useFakeTimers()
  const device = new FakeDevice()
  // The browser rejects a pending attempt when it is told to disconnect.
  device.gatt.connect.mockImplementation(
    () =>
      new Promise((_, reject) =>
        device.gatt.disconnect.mockImplementation(() => reject(new Error('aborted'))),
      ),
  )
  const failed = expect((await choose(device)).connect(20_000)).rejects.toThrow('aborted')
  await vi.advanceTimersByTimeAsync(20_000)
  await failed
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

  characteristic.value = new DataView(Uint8Array.of(9, 1, 2, 9).buffer, 1, 2)
  characteristic.dispatchEvent(new Event('characteristicvaluechanged'))
  stop()
  characteristic.dispatchEvent(new Event('characteristicvaluechanged'))
  expect(received).toEqual([[1, 2]])
})
