/** The kinds of device; the app holds one connection of each. `tovu` is the maker's breathing trainer. */
export type BluetoothType = 'tovu' | 'oxygen' | 'bp' | 'medicine'

/** What measures beside the trainer: blood oxygen and the pulse, or blood pressure. */
export type MeterKind = 'oxygen' | 'bp'

/** Trainer and inhaler device speak the same protocol. */
export const speaksTrainerProtocol = (kind: BluetoothType) => kind === 'tovu' || kind === 'medicine'
