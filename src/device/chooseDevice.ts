import { bluetooth, type Peripheral } from '../platform/bluetooth'
import { log } from '../platform/log'
import { showToast } from '../ui/overlays/toast'
import type { BluetoothType } from './BluetoothType'
import { wantedDevices } from './deviceNames'

/** What the user chose from the browser's list since the app was opened: a browser finds nothing else. */
export let chosenDevices: readonly Peripheral[] = []

/** Opens the browser's list. It must be the first thing that a tap does. */
export async function chooseDevice(kind: BluetoothType): Promise<Peripheral | undefined> {
  try {
    const device = await bluetooth().choose?.(wantedDevices(kind))
    if (device && !chosenDevices.includes(device)) chosenDevices = [...chosenDevices, device]
    return device
  } catch (error) {
    log('browser refused to look for devices', error)
    showToast('无法搜索设备，请在手机设置中允许 Chrome 使用“附近设备”', true)
  }
}
