import { patients } from '../session/patients'
import type { BluetoothType } from './BluetoothType'
import type { DeviceLink } from './DeviceLink'
import { loadDevicePermission } from './DevicePermission'
import { Command } from './protocol/codes'
import { timePayload } from './protocol/commands'
import { sendPatients } from './sendPatients'
import { sendCommand, sendVersionRequest } from './trainerCommands'

/** Brings a trainer up to date that has just connected: clock, persons, charge, version, permissions. */
export function synchroniseTrainer(link: DeviceLink, kind: BluetoothType) {
  link.after(1000, () => {
    sendCommand(timePayload(Math.floor(Date.now() / 1000)), kind)
    // It's asked for with the charge, too, but somebody may breathe before that.
    sendVersionRequest(kind)
  })
  link.after(2000, () => {
    void syncFamilyContacts(kind)
    sendCommand([Command.power], kind)
    void loadDevicePermission(link, kind)
  })
}

async function syncFamilyContacts(kind: BluetoothType) {
  if (await patients.load()) sendPatients(kind)
}
