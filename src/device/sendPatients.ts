import type { PatientProfile } from '../session/PatientProfile'
import { patients } from '../session/patients'
import type { BluetoothType } from './BluetoothType'
import { deviceManager } from './DeviceManager'
import { Command } from './protocol/codes'
import { contactPayload } from './protocol/commands'
import { encodeGbk } from './protocol/GbkCodec'
import { sendCommand } from './trainerCommands'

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
function sendSelectedContact(index: number, kind: BluetoothType) {
  sendCommand([Command.selectContact, index], kind)
}
