/** The kinds of device; the app holds one connection of each. `tovu` is the maker's breathing trainer. */
export type BluetoothType = 'tovu' | 'oxygen' | 'bp' | 'medicine'

/** Trainer and inhaler device speak the same protocol. */
export const speaksTrainerProtocol = (kind: BluetoothType) => kind === 'tovu' || kind === 'medicine'
