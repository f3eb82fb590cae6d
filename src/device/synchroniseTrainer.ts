import { apiGet, recordsOf } from '../api'
import { log } from '../platform/log'
import { patients } from '../session/patients'
import type { BluetoothType } from './BluetoothType'
import type { DeviceLink } from './DeviceLink'
import { deviceManager } from './DeviceManager'
import { DevicePermission } from './DevicePermission'
import { Command } from './protocol/codes'
import { timePayload } from './protocol/commands'
import { sendPatients } from './sendPatients'
import { sendCommand } from './trainerCommands'

/** Brings a trainer up to date that has just connected: clock, persons, charge, version, permissions. */
export function synchroniseTrainer(link: DeviceLink, kind: BluetoothType) {
  link.after(1000, () => sendCommand(timePayload(Math.floor(Date.now() / 1000)), kind))
  link.after(2000, () => {
    void syncFamilyContacts(kind)
    sendCommand([Command.power], kind)
    void loadDevicePermission(link, kind)
  })
}

async function syncFamilyContacts(kind: BluetoothType) {
  if (await patients.load()) sendPatients(kind)
}

/** Learns what the device may be used for, unless the back end can't tell. */
export async function loadDevicePermission(link: DeviceLink, kind: BluetoothType) {
  const result = await apiGet('user/device/permission', { sn: link.device.name }, { signal: link.signal })
  try {
    const [permission = null] = recordsOf(result, DevicePermission)
    deviceManager.setPermission(kind, permission)
  } catch (error) {
    log('permission not learned', error)
  }
}
