import type { Characteristic, Peripheral, PeripheralService } from '../../platform/bluetooth'
import { pause } from '../../platform/pause'
import { familyOf, type ProtocolLabel, type Role } from '../deviceFamilies'
import type { Simulation } from './Simulation'

const LATENCY = 5

/** The radio half of a simulated device: being found, connected and written to, and how its data get lost. */
export abstract class SimulatedDevice implements Peripheral {
  connected = false
  /** Out of reach it isn't found, and connecting takes until the time is up. */
  inReach = true

  private readonly disconnectListeners = new Set<() => void>()
  private onValue?: (bytes: Uint8Array) => void
  private operating = false
  private held: number[] = []
  private notifications = 0

  constructor(
    readonly name: string,
    readonly label: ProtocolLabel,
    protected readonly simulation: Simulation,
  ) {}

  get id() {
    return this.name
  }

  /** Unlike a phone, it has nothing to hide. */
  get address() {
    const digits = this.name.replace(/\D/g, '').slice(-4).padStart(4, '0')
    return `02:00:00:00:${digits.slice(0, 2)}:${digits.slice(2)}`
  }

  async connect(timeout: number) {
    await pause(this.inReach ? 100 : timeout)
    if (!this.inReach) throw new Error(`${this.name} is out of reach`)
    this.connected = true
    this.simulation.notify()
  }

  /** Either side may end the connection; a lost one looks the same. */
  disconnect() {
    if (!this.connected) return
    this.connected = false
    this.onValue = undefined
    this.held = []
    this.disconnected()
    for (const listener of [...this.disconnectListeners]) listener()
    this.simulation.notify()
  }

  onDisconnect(listener: () => void): () => void {
    this.disconnectListeners.add(listener)
    return () => this.disconnectListeners.delete(listener)
  }

  async services(): Promise<readonly PeripheralService[]> {
    await this.operate()
    const { service, roles } = familyOf(this.label, this.name)
    const characteristics = Object.entries(roles).map(([uuid, role]) => this.characteristic(uuid, role))
    return [{ uuid: service, characteristics }]
  }

  private characteristic(uuid: string, role: Role): Characteristic {
    return {
      uuid,
      subscribe: async (onValue) => {
        await this.operate()
        if (role === 'notify') this.onValue = onValue
        return () => {}
      },
      write: async (bytes, acknowledged) => {
        await this.operate()
        this.written(role, bytes, acknowledged)
      },
    }
  }

  /** Like a browser, it refuses what overlaps. */
  private async operate() {
    if (!this.connected) throw new Error('GATT server is disconnected')
    if (this.operating) throw new Error('GATT operation already in progress')
    this.operating = true
    await pause(LATENCY)
    this.operating = false
    if (!this.connected) throw new Error('GATT server is disconnected')
  }

  /** Sends one notification, or what the chosen faults leave of it. */
  protected send(bytes: Iterable<number>) {
    const { silent, damaged, split, joined } = this.simulation.faults
    if (!this.onValue || silent) return
    const data = [...bytes]
    if (damaged && ++this.notifications % 10 === 0) data[data.length >> 1] ^= 0x10
    this.held.push(...data)
    if (joined && this.held.length < 100) this.flushSoon()
    else if (split) {
      this.flush(this.held.length - 3)
      this.flushSoon()
    } else this.flush(this.held.length)
  }

  private flushSoon() {
    setTimeout(() => this.flush(this.held.length), 50)
  }

  private flush(count: number) {
    const bytes = this.held.splice(0, Math.max(count, 0))
    if (bytes.length) this.onValue?.(Uint8Array.from(bytes))
  }

  protected abstract written(role: Role, bytes: Uint8Array, acknowledged: boolean): void

  protected abstract disconnected(): void
}
