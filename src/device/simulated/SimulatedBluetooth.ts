/*
 * Stands in for the phone's adapter and scanner, with a given list of simulated devices to find. A
 * scan is a set of timers that add devices to `results` one by one, with a last one that ends it.
 * Subscribers are notified of each change and read the state from the fields.
 */
import type {
  AdapterState,
  BluetoothCentral,
  BluetoothScanner,
  Peripheral,
  WantedDevices,
} from '../../platform/bluetooth'
import { BaseModel } from '../../ui/BaseModel'
import type { SimulatedDevice } from './SimulatedDevice'

/** Finds the simulated devices by scanning, and leaves the chooser to the phone's own Bluetooth. */
export class SimulatedBluetooth extends BaseModel implements BluetoothCentral, BluetoothScanner {
  adapter: AdapterState = 'on'
  scanning = false
  results: readonly Peripheral[] = []
  readonly scanner = this
  readonly choose?: (wanted: WantedDevices) => Promise<Peripheral | undefined>
  private endScan = () => {}

  constructor(
    private readonly devices: readonly SimulatedDevice[],
    phone: BluetoothCentral,
  ) {
    super()
    // Bound, because it is called as a method of this object; it stays undefined when the phone
    // has no chooser.
    this.choose = phone.choose?.bind(phone)
  }

  async checkAdapter(): Promise<AdapterState> {
    return this.adapter
  }

  /** Devices answer one after the other. */
  start(milliseconds: number) {
    this.stop()
    if (this.adapter !== 'on') return
    this.scanning = true
    this.results = []
    // Chosen once at the start: a device that comes into reach during the scan is found only by
    // the next one.
    const found = this.devices.filter((device) => device.inReach && !device.connected)
    // Three devices appear after 300, 450 and 600 ms; with a scan of 400 ms only the first does.
    const stops = found.map((device, i) =>
      this.after(300 + i * 150, () => {
        this.results = [...this.results, device]
        this.notify()
      }),
    )
    stops.push(this.after(milliseconds, () => this.stop()))
    this.endScan = () => {
      for (const stop of stops) stop()
    }
    this.notify()
  }

  stop() {
    // Cancels the timers first, so no device of an ended scan can slip into the results of the
    // next.
    this.endScan()
    if (!this.scanning) return
    this.scanning = false
    this.notify()
  }

  /** Switching the phone's Bluetooth off ends all connections. */
  setAdapter(adapter: AdapterState) {
    // Set before the scan and the connections end, so that whoever is notified by that already
    // finds the new state.
    this.adapter = adapter
    if (adapter !== 'on') {
      this.stop()
      for (const device of this.devices) device.disconnect()
    }
    this.notify()
  }

  onChange(listener: () => void): () => void {
    return this.subscribe(listener)
  }

  onAdapterChange(listener: () => void): () => void {
    // Subscribers hear of scans and results too, so each listener's last known state is kept to
    // let only a change of adapter through. It is updated before the call, which keeps a
    // notification from within the listener from repeating it.
    let { adapter } = this
    return this.subscribe(() => {
      if (adapter === this.adapter) return
      adapter = this.adapter
      listener()
    })
  }
}
