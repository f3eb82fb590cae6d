/**
 * What the app needs of a Bluetooth Low Energy central. The device link is written against these few calls, so
 * that the browser's Bluetooth, a native shell's or simulated devices can stand behind them.
 */
export interface BluetoothCentral {
  readonly adapter: AdapterState
  /** Asks the phone anew: not every browser tells by itself that Bluetooth was switched on. */
  checkAdapter(): Promise<AdapterState>
  /** Finds devices silently. A browser has none. */
  readonly scanner?: BluetoothScanner
  /**
   * Opens the phone's own list of devices and answers the chosen one, or nothing when the user closed it.
   * Browsers allow it only as the first thing that a tap does.
   */
  choose?(wanted: WantedDevices): Promise<Peripheral | undefined>
  onAdapterChange(listener: () => void): () => void
}

export type AdapterState = 'on' | 'off' | 'unsupported'

export interface WantedDevices {
  readonly namePrefixes: readonly string[]
  /** Every service that the app will want to reach, as full addresses in lower case. */
  readonly services: readonly string[]
}

/** One scan at a time. Its results last until the next one starts. */
export interface BluetoothScanner {
  readonly scanning: boolean
  readonly results: readonly Peripheral[]
  start(milliseconds: number): void
  stop(): void
  /** Called for each new result and when a scan starts or ends. */
  onChange(listener: () => void): () => void
}

export interface Peripheral {
  /** Names the device to this app only: phones hide the real address. */
  readonly id: string
  /** The real one, where the phone lets the app know it: Chrome doesn't. */
  readonly address?: string
  readonly name: string
  readonly connected: boolean
  /** Fails when the device can't be reached in time. */
  connect(timeout: number): Promise<void>
  disconnect(): void
  services(): Promise<readonly PeripheralService[]>
  /** Called once for each lost connection, whoever ended it. */
  onDisconnect(listener: () => void): () => void
}

export interface PeripheralService {
  readonly uuid: string
  readonly characteristics: readonly Characteristic[]
}

/** Operations of one device must not overlap. */
export interface Characteristic {
  /** A full address in lower case. */
  readonly uuid: string
  subscribe(onValue: (bytes: Uint8Array) => void): Promise<() => void>
  /** `acknowledged` waits until the device has taken the bytes. */
  write(bytes: Uint8Array<ArrayBuffer>, acknowledged: boolean): Promise<void>
}
