import { apiGet, recordsOf } from '../api'
import { log } from '../platform/log'
import type { PatientProfile } from '../session/PatientProfile'
import { patients } from '../session/patients'
import { encodeGbk } from '../text'
import type { BluetoothType } from './BluetoothType'
import type { DeviceLink } from './DeviceLink'
import { deviceManager } from './DeviceManager'
import { DevicePermission } from './DevicePermission'
import { Command } from './protocol/codes'
import { contactPayload, timePayload } from './protocol/commands'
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

/** Tells the trainer, if there is one, whom the account measures, and then who of them is measured now. */
export function sendPatients(kind: BluetoothType = 'tovu') {
  const { list } = patients
  if (list.length === 0 || !deviceManager.bleDeviceOfType(kind)) return
  sendFamilyContacts(list, kind)
  setTimeout(() => sendCurrentPatient(kind), 1000)
}

/**
 * Tells the trainer who is measured now. It knows persons by their place in the whole list, which may have to be
 * loaded: a search or a page of it doesn't tell.
 */
export async function sendCurrentPatient(kind: BluetoothType = 'tovu') {
  const place = () => (patients.current ? patients.indexOf(patients.current) : -1)
  if (!deviceManager.bleDeviceOfType(kind)) return
  if (place() < 0) await patients.load()
  const index = place()
  if (index >= 0) sendSelectedContact(index, kind)
}

const LAST_SLOT = 5

/** Writes the account's persons into the trainer's display, in the order of the list, and clears the other slots. */
function sendFamilyContacts(persons: readonly PatientProfile[], kind: BluetoothType) {
  for (const [slot, person] of persons.entries()) {
    sendCommand(contactPayload(slot, person, encodeGbk(person.name.slice(0, LONGEST_NAME))), kind)
  }
  if (persons.length < LAST_SLOT) setTimeout(() => clearSlots(persons.length, kind), 1000)
}

function clearSlots(first: number, kind: BluetoothType) {
  for (let slot = first; slot <= LAST_SLOT; slot++) sendCommand([Command.clearContact, slot], kind)
}

/** A longer one would not fit into a frame. */
const LONGEST_NAME = 100

/** `index` is the person's place in the whole list. */
function sendSelectedContact(index: number, kind: BluetoothType = 'tovu') {
  sendCommand([Command.selectContact, index], kind)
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
