import { Listeners } from '../Listeners'
import { pause } from '../pause'
import type {
  AdapterState,
  BluetoothCentral,
  Characteristic,
  Peripheral,
  PeripheralService,
  WantedDevices,
} from './BluetoothCentral'

/** The browser's Bluetooth. It offers a chooser only, and only over https or on localhost. */
export class WebBluetooth implements BluetoothCentral {
  adapter: AdapterState = 'on'
  /** The browser answers the same object for the same device, and so does the app. */
  private readonly peripherals = new Map<string, WebPeripheral>()

  constructor(private readonly bluetooth: Bluetooth) {
    void this.checkAdapter()
    bluetooth.addEventListener('availabilitychanged', (event) =>
      this.setAvailable((event as Event & { value: boolean }).value),
    )
  }

  async checkAdapter(): Promise<AdapterState> {
    this.setAvailable(await this.bluetooth.getAvailability())
    return this.adapter
  }

  async choose({ namePrefixes, services }: WantedDevices): Promise<Peripheral | undefined> {
    try {
      const device = await this.bluetooth.requestDevice({
        filters: namePrefixes.map((namePrefix) => ({ namePrefix })),
        optionalServices: [...services],
      })
      return this.peripheralOf(device)
    } catch (error) {
      // The browser's word for "the user closed the list".
      if (error instanceof DOMException && error.name === 'NotFoundError') return undefined
      throw error
    }
  }

  private readonly adapterChanged = new Listeners()
  readonly onAdapterChange = this.adapterChanged.subscribe

  private setAvailable(available: boolean) {
    const adapter = available ? 'on' : 'off'
    if (adapter === this.adapter) return
    this.adapter = adapter
    this.adapterChanged.notify()
  }

  private peripheralOf(device: BluetoothDevice): WebPeripheral {
    const peripheral = this.peripherals.get(device.id) ?? new WebPeripheral(device)
    this.peripherals.set(device.id, peripheral)
    return peripheral
  }
}

const BETWEEN_ATTEMPTS = 500
/** An operation that hangs must not hold up the ones behind it. */
const OPERATION_TIME = 15_000

async function within<T>(milliseconds: number, work: Promise<T>, giveUp = () => {}): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const timeUp = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      giveUp()
      reject(new Error(`No answer within ${milliseconds} ms`))
    }, milliseconds)
  })
  try {
    return await Promise.race([work, timeUp])
  } finally {
    clearTimeout(timer)
  }
}

class WebPeripheral implements Peripheral {
  constructor(private readonly device: BluetoothDevice) {}

  get id() {
    return this.device.id
  }

  get name() {
    return this.device.name ?? ''
  }

  get connected() {
    return this.gatt.connected
  }

  private get gatt(): BluetoothRemoteGATTServer {
    return this.device.gatt!
  }

  /** Until it's disconnected: the browser may still be connecting when the app has long given up. */
  private wanted = false

  /** The browser may wait for ever for a device that is out of reach, and can't always be told to stop. */
  connect(timeout: number): Promise<void> {
    this.wanted = true
    return within(timeout, this.open(3), () => this.disconnect())
  }

  /** Android often fails at first and connects a moment later. */
  private async open(attempts: number): Promise<void> {
    try {
      await this.gatt.connect()
    } catch (error) {
      await pause(BETWEEN_ATTEMPTS)
      if (attempts === 1 || !this.wanted) throw error
      return this.open(attempts - 1)
    }
    if (!this.wanted) this.gatt.disconnect()
  }

  disconnect() {
    this.wanted = false
    this.gatt.disconnect()
  }

  services(): Promise<readonly PeripheralService[]> {
    return within(OPERATION_TIME, this.findServices())
  }

  private async findServices(): Promise<readonly PeripheralService[]> {
    const services: PeripheralService[] = []
    // One after the other: the browser refuses overlapping requests.
    for (const service of await this.gatt.getPrimaryServices()) {
      // A service without characteristics is a failure to the browser, not an empty list.
      const characteristics = await service.getCharacteristics().catch(() => [])
      services.push({
        uuid: service.uuid,
        characteristics: characteristics.map((item) => new WebCharacteristic(item)),
      })
    }
    return services
  }

  onDisconnect(listener: () => void): () => void {
    this.device.addEventListener('gattserverdisconnected', listener)
    return () => this.device.removeEventListener('gattserverdisconnected', listener)
  }
}

class WebCharacteristic implements Characteristic {
  constructor(private readonly remote: BluetoothRemoteGATTCharacteristic) {}

  get uuid() {
    return this.remote.uuid
  }

  async subscribe(onValue: (bytes: Uint8Array) => void): Promise<() => void> {
    const read = () => {
      const { value } = this.remote
      if (value) onValue(new Uint8Array(value.buffer, value.byteOffset, value.byteLength))
    }
    // Before notifications are switched on, so that the first one isn't missed.
    this.remote.addEventListener('characteristicvaluechanged', read)
    const stop = () => this.remote.removeEventListener('characteristicvaluechanged', read)
    try {
      await within(OPERATION_TIME, this.remote.startNotifications())
    } catch (error) {
      stop()
      throw error
    }
    return stop
  }

  write(bytes: Uint8Array<ArrayBuffer>, acknowledged: boolean): Promise<void> {
    const written = acknowledged
      ? this.remote.writeValueWithResponse(bytes)
      : this.remote.writeValueWithoutResponse(bytes)
    return within(OPERATION_TIME, written)
  }
}
