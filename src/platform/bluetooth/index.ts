import type { AdapterState, BluetoothCentral } from './BluetoothCentral'
import { WebBluetooth } from './WebBluetooth'

export type * from './BluetoothCentral'

/** A browser without Bluetooth, or a page that came over plain http. */
const noBluetooth: BluetoothCentral = {
  adapter: 'unsupported' satisfies AdapterState,
  checkAdapter: async () => 'unsupported',
  onAdapterChange: () => () => {},
}

let central: BluetoothCentral | undefined

/** The phone's Bluetooth, or what was put in its place at start-up. */
export function bluetooth(): BluetoothCentral {
  central ??= globalThis.navigator?.bluetooth ? new WebBluetooth(navigator.bluetooth) : noBluetooth
  return central
}

export function replaceBluetooth(replacement: BluetoothCentral) {
  central = replacement
}
