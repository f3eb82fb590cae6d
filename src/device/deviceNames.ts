import type { BluetoothType } from './BluetoothType'
import { SERVICES } from './deviceFamilies'

/** Two letters for each model. Any two neighbours count, so that a model between two others is found as well. */
const modelCodes = 'RARERCRDWDWCWBNENGJHGAGBZLJH'
const oximeterNames = ['SpO208', 'SpO201', 'SpO209', 'O2Ring']
const bpNames = ['BP', 'RB']

export const isTrainerName = (name: string) => name.length >= 3 && modelCodes.includes(name.slice(0, 2))

export const isOximeterName = (name: string) => name.length >= 7 && oximeterNames.includes(name.slice(0, 6))

export const isBloodPressureName = (name: string) => name.length >= 3 && bpNames.includes(name.slice(0, 2))

const trainerPrefixes = [
  ...new Set(Array.from(modelCodes, (_, i) => modelCodes.slice(i, i + 2)).slice(0, -1)),
]

/** What a chooser should offer when a device of this kind is looked for. */
export function wantedDevices(kind: BluetoothType) {
  const namePrefixes = {
    tovu: trainerPrefixes,
    medicine: trainerPrefixes,
    oxygen: oximeterNames,
    bp: bpNames,
  }
  return { namePrefixes: namePrefixes[kind], services: SERVICES }
}
