import { isLeavingApp } from '../navigation/navigator'
import { bluetooth } from '../platform/bluetooth'
import { onVisibilityChange } from '../platform/visibility'
import { LogoutEvent } from '../session/events'
import type { BaseModel } from '../ui/BaseModel'
import { onEvent } from '../ui/events'
import type { BluetoothType } from './BluetoothType'
import { readBoundDeviceList, readBoundMeter } from './boundDevices'
import { connectDevice } from './connectDevice'
import { deviceManager } from './DeviceManager'
import { SCAN_TIME } from './findDevice'

const HEAD_START = 500

/**
 * While the home page is there, known devices connect by themselves where the phone can look for them silently. They
 * stay connected when another page takes its place, and are let go when the user leaves the app or logs out.
 */
export function linkDevicesToHome(home: BaseModel) {
  home.after(HEAD_START, () => connectKnownDevices(home))
  home.own(onVisibilityChange((hidden) => hidden && isLeavingApp() && letDevicesGo()))
}

// The home page may be gone by the time the event arrives.
onEvent(LogoutEvent, letDevicesGo)

function letDevicesGo() {
  bluetooth().scanner?.stop()
  deviceManager.disconnectAllDevices()
}

function connectKnownDevices(home: BaseModel) {
  const { scanner, adapter } = bluetooth()
  const known = knownDevices()
  if (!scanner || scanner.scanning || adapter !== 'on' || known.size === 0) return
  scanner.start(SCAN_TIME)
  const stop = home.own(
    scanner.onChange(() => {
      for (const device of scanner.results) {
        const kind = known.get(device.name)
        if (!kind) continue
        // One device of each kind is enough.
        for (const [name, otherKind] of known) if (otherKind === kind) known.delete(name)
        if (!deviceManager.bleDeviceOfType(kind)) void connectDevice(device, kind)
      }
      if (!scanner.scanning) stop()
    }),
  )
}

function knownDevices(): Map<string, BluetoothType> {
  const known = new Map<string, BluetoothType>(readBoundDeviceList().map((name) => [name.trim(), 'tovu']))
  known.set(readBoundMeter('oxygen'), 'oxygen')
  known.set(readBoundMeter('bp'), 'bp')
  known.delete('')
  return known
}
