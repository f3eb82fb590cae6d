import type { Peripheral } from '../platform/bluetooth'
import { log } from '../platform/log'
import { pause } from '../platform/pause'
import { LogoutEvent } from '../session/events'
import { onEvent } from '../ui/events'
import { showLoadingDialog } from '../ui/overlays/loading'
import { type BluetoothType, speaksTrainerProtocol } from './BluetoothType'
import { rememberBoundDevice } from './boundDevices'
import { deviceManager } from './DeviceManager'
import { startOximeterReading } from './startOximeterReading'
import { synchroniseTrainer } from './synchroniseTrainer'

const CONNECT_TIMEOUT = 20_000

/** The device asked for last, of each kind. An earlier one that answers later is let go again. */
const wanted = new Map<BluetoothType, Peripheral>()
onEvent(LogoutEvent, () => wanted.clear())

/** For what `connectDevice` couldn't reach. A browser doesn't tell when the phone's Bluetooth is switched off. */
export const NOT_CONNECTED = '连接超时,请重试（请确认手机蓝牙已打开）'

/**
 * Connects a device in place of the one connected before, and brings it up to date in the background. Answers
 * whether the connection stands.
 */
export async function connectDevice(device: Peripheral, kind: BluetoothType): Promise<boolean> {
  wanted.set(kind, device)
  deviceManager.disconnect(kind)
  try {
    await device.connect(CONNECT_TIMEOUT)
  } catch (error) {
    log('device not connected', device.name, error)
    return false
  }
  if (wanted.get(kind) !== device) device.disconnect()
  if (!device.connected) return false
  const isSetUp = deviceManager.bleDeviceOfType(kind) && deviceManager.connections[kind].device === device
  if (!isSetUp) void setUp(device, kind)
  return true
}

const DISCONNECT_TIME = 2000

/** Lets a device go at the user's wish, and says so until it's surely gone or the user has read enough. */
export async function disconnectDevice(kind: BluetoothType, text: string) {
  deviceManager.disconnect(kind)
  const box = showLoadingDialog({ text, showText: true })
  await Promise.race([pause(DISCONNECT_TIME), box.closed])
  box.close()
}

async function setUp(device: Peripheral, kind: BluetoothType) {
  const link = deviceManager.watchConnectionState(device, kind)
  await link.discover()
  if (link.disposed) return
  rememberBoundDevice(device.name, kind)
  if (speaksTrainerProtocol(kind)) synchroniseTrainer(link, kind)
  // It tells the user when the oximeter has gone by then.
  if (kind === 'oxygen') setTimeout(startOximeterReading, 3000)
}
