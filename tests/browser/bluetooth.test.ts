import { expect, test } from 'vitest'
import { account, serveApp } from './harness'

// The simulated devices leave out the browser's Bluetooth. Here the browser itself emulates a trainer, so that its
// list of devices, its connection and its refusals are the real ones.
const app = serveApp({ browserFlag: '--enable-experimental-web-platform-features' })

const CONFIGURATION = '00002902-0000-1000-8000-00805f9b34fb'
const address = '09:09:09:09:09:09'
const service = 'a08f7710-c37c-11e3-99cc-0228ac012a70'
const characteristics = {
  'b34ae89e-c37c-11e3-940e-0228ac012a70': 'notify',
  'bb8a27e2-c37c-11e3-b954-0228ac012a70': 'indicate',
  'bb8a27e3-c37c-11e3-b954-0228ac012a70': 'write',
  'bb8a27e0-c37c-11e3-b953-0228ac012a70': 'writeWithoutResponse',
} as const
const noProperties = Object.fromEntries(
  [
    'broadcast',
    'read',
    'writeWithoutResponse',
    'write',
    'notify',
    'indicate',
    'authenticatedSignedWrites',
    'extendedProperties',
  ].map((property) => [property, false]),
)

test('connects, loses and finds a trainer through the browser’s own Bluetooth', async () => {
  const radio = (await app.browser().newBrowserCDPSession()) as unknown as Session
  // Before the app asks for Bluetooth: a browser that is just then finding none would stay without.
  await radio.send('BluetoothEmulation.enable', { state: 'powered-on', leSupported: true })
  const { page, context } = await app.open(account)
  const list = (await context.newCDPSession(page)) as unknown as Session

  await radio.send('BluetoothEmulation.simulatePreconnectedPeripheral', {
    address,
    name: 'WB99990000',
    manufacturerData: [],
    knownServiceUuids: [service],
  })
  // The trainer goes on answering while the browser is being closed.
  const answer = (event: string, react: (values: Record<string, unknown>) => Promise<unknown>) =>
    radio.on(event, (values) => void react(values).catch(() => {}))

  let attempts = 0
  answer('BluetoothEmulation.gattOperationReceived', async ({ type }) => {
    if (type === 'discovery') await addService()
    // Phones often refuse the first attempt.
    const code = type === 'connection' && ++attempts === 1 ? 1 : 0
    await radio.send('BluetoothEmulation.simulateGATTOperationResponse', { address, type, code })
  })

  const names = new Map<unknown, string>()
  async function addService() {
    const { serviceId } = await radio.send('BluetoothEmulation.addService', { address, serviceUuid: service })
    for (const [characteristicUuid, property] of Object.entries(characteristics)) {
      const properties = { ...noProperties, [property]: true }
      const { characteristicId } = await radio.send('BluetoothEmulation.addCharacteristic', {
        serviceId,
        characteristicUuid,
        properties,
      })
      names.set(characteristicId, property)
      await radio.send('BluetoothEmulation.addDescriptor', {
        characteristicId,
        descriptorUuid: CONFIGURATION,
      })
    }
  }

  const operations: string[] = []
  answer('BluetoothEmulation.characteristicOperationReceived', async ({ characteristicId, type, data }) => {
    operations.push(
      `${names.get(characteristicId)} ${Buffer.from(`${data ?? ''}`, 'base64').toString('hex')}`,
    )
    await radio.send('BluetoothEmulation.simulateCharacteristicOperationResponse', {
      characteristicId,
      type,
      code: 0,
    })
  })

  let chosen = false
  await list.send('DeviceAccess.enable')
  // The list is announced anew for every device that joins it, and may begin empty.
  list.on('DeviceAccess.deviceRequestPrompted', ({ id, devices }) => {
    const listed = (devices as { id: string }[]).some((device) => device.id === address)
    if (!listed || chosen) return
    chosen = true
    void list.send('DeviceAccess.selectPrompt', { id, deviceId: address })
  })

  await page.getByRole('button', { name: '连接设备' }).click()
  await page.getByRole('button', { name: '从浏览器的设备列表中选择' }).click()
  await page.getByRole('button', { name: 'WB99990000' }).getByText('已连接').waitFor()
  await expect.poll(() => operations.length).toBeGreaterThan(10)
  expect(operations.slice(0, 3)).toEqual(['notify ', 'indicate ', 'write ffff220900'])
  expect(operations.slice(8, 11)).toEqual([
    'write 0100220500',
    'writeWithoutResponse ff550111ed',
    'write 0100330500',
  ])

  await page.getByRole('heading', { name: '设备绑定' }).waitFor({ state: 'detached' })
  await radio.send('BluetoothEmulation.simulateGATTDisconnection', { address })
  await page.getByRole('region', { name: '设备' }).getByText('未连接').waitFor()

  operations.length = 0
  await page.getByRole('button', { name: '连接设备' }).click()
  await page.getByRole('button', { name: 'WB99990000' }).click()
  await expect.poll(() => operations).toContain('writeWithoutResponse ff550111ed')
})

/** The browser's own protocol knows more than the types of the package that speaks it. */
interface Session {
  send(method: string, values?: object): Promise<Record<string, unknown>>
  on(event: string, react: (values: Record<string, unknown>) => void): void
}
