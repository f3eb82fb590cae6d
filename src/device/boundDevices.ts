import { readStoredList, readStoredString, writeStoredList, writeStoredString } from '../platform/stored'
import type { BluetoothType, MeterKind } from './BluetoothType'

const meterKeys = { oxygen: 'BIND_DEVICE_OXYGEN', bp: 'BIND_DEVICE_BP' }

/** The names of the trainers used so far, the latest first. */
export const readBoundDeviceList = () => readStoredList('BIND_DEVICE_LIST')

const saveBoundDeviceList = (names: readonly string[]) => writeStoredList('BIND_DEVICE_LIST', names)

/** The name of the meter used last. */
export const readBoundMeter = (kind: MeterKind) => readStoredString(meterKeys[kind])

/** The phone finds a device again by its name. */
export function rememberBoundDevice(name: string, kind: BluetoothType) {
  if (kind === 'oxygen' || kind === 'bp') writeStoredString(meterKeys[kind], name)
  else saveBoundDeviceList([name, ...readBoundDeviceList().filter((other) => other !== name)])
}
