import type { Peripheral } from '../platform/bluetooth'
import { log } from '../platform/log'
import { BaseModel } from '../ui/BaseModel'
import { fireEvent } from '../ui/events'
import type { BluetoothType } from './BluetoothType'
import type { DeviceDataListener } from './DeviceDataListener'
import { DeviceLink } from './DeviceLink'
import type { DevicePermission } from './DevicePermission'
import { ContactSelectedEvent, DeviceNoticeEvent, WifiProvisionEvent } from './deviceEvents'
import type { ProtocolLabel } from './deviceFamilies'
import { Command, Report } from './protocol/codes'
import { buildFrame } from './protocol/frames'
import type { Reports } from './protocol/reports'

/** What the app knows of one kind of device. Name and protocol stay readable after the connection is lost. */
export class DeviceConnection {
  link?: DeviceLink
  connected = false
  mcuVersion = 0
  powerLevel = 0
  /** Null when the back end has none for the device; undefined until it has answered. */
  permission?: DevicePermission | null

  get device(): Peripheral | undefined {
    return this.link?.device
  }

  /** The family of the device's protocol; empty until it's known. */
  get protocolLabel(): ProtocolLabel | '' {
    return this.link?.discovery.label ?? ''
  }
}

/** Right after connecting, a trainer may still ask to be let go because of the connection before. */
const CONNECT_GUARD = 3000

/**
 * Knows which devices are connected and brings their data to the pages. Observers (`subscribe`, `useModel`) hear
 * when a device comes or goes and when its version, charge or permission is learned; data go to listeners only.
 */
class DeviceManager extends BaseModel {
  readonly connections: Readonly<Record<BluetoothType, DeviceConnection>> = {
    tovu: new DeviceConnection(),
    oxygen: new DeviceConnection(),
    bp: new DeviceConnection(),
    medicine: new DeviceConnection(),
  }

  /** Replaced as a whole, so that a listener may come or go while a report is passed on. */
  private dataListeners: readonly DeviceDataListener[] = []
  private guardedUntil = 0

  /** Whether a device of this kind is connected. */
  bleDeviceOfType(kind: BluetoothType = 'tovu'): boolean {
    return this.connections[kind].connected
  }

  /** The name under which the device is sold and known to the back end; it lasts after the connection. */
  knownDeviceName(kind: BluetoothType = 'tovu'): string {
    return this.connections[kind].device?.name ?? ''
  }

  /** Answers how to stop listening. */
  addDeviceListener(listener: DeviceDataListener): () => void {
    this.dataListeners = [...this.dataListeners, listener]
    return () => this.removeDeviceListener(listener)
  }

  removeDeviceListener(listener: DeviceDataListener) {
    this.dataListeners = this.dataListeners.filter((other) => other !== listener)
  }

  /** Takes over a device that has just been connected, until it's lost. */
  watchConnectionState(device: Peripheral, kind: BluetoothType): DeviceLink {
    this.guardedUntil = performance.now() + CONNECT_GUARD
    this.forget(kind)
    const link = new DeviceLink(device, (name, ...values) => this.report(kind, name, values))
    link.own(device.onDisconnect(() => this.handleDeviceDisconnected(kind)))
    Object.assign(this.connections[kind], { link, connected: true })
    this.notify()
    return link
  }

  /** Lets the device go. Its record is cleared when the connection is gone. */
  disconnect(kind: BluetoothType = 'tovu') {
    const { device } = this.connections[kind]
    if (device?.connected) device.disconnect()
  }

  disconnectAllDevices() {
    for (const kind of Object.keys(this.connections)) this.disconnect(kind as BluetoothType)
  }

  /** While the trainer installs a firmware it still answers, but can't be used. */
  markTrainerDisconnected() {
    this.connections.tovu.connected = false
    this.notify()
  }

  setPermission(kind: BluetoothType, permission: DevicePermission | null) {
    this.connections[kind].permission = permission
    this.notify()
  }

  /** Sends one command, and answers whether it has left. Without a connection it goes nowhere. */
  async send(payload: readonly number[], kind: BluetoothType): Promise<boolean> {
    return (await this.connections[kind].link?.writeFrame(buildFrame(payload))) ?? false
  }

  private handleDeviceDisconnected(kind: BluetoothType) {
    log('device disconnected', kind, this.knownDeviceName(kind))
    this.forget(kind)
    this.notify()
  }

  private forget(kind: BluetoothType) {
    const connection = this.connections[kind]
    connection.link?.dispose()
    Object.assign(connection, { connected: false, mcuVersion: 0, powerLevel: 0, permission: undefined })
  }

  private report<Name extends keyof Reports>(
    kind: BluetoothType,
    name: Name,
    values: Parameters<Reports[Name]>,
  ) {
    const connection = this.connections[kind]
    const [first, second] = values as readonly unknown[] as readonly number[]
    switch (name) {
      case 'onContactSelected':
        return fireEvent(new ContactSelectedEvent())
      case 'onWifiProvision':
        return fireEvent(new WifiProvisionEvent(first))
      case 'onMcuVersion':
        connection.mcuVersion = first
        this.notify()
        break
      case 'onPowerInfo':
        connection.powerLevel = first
        this.notify()
        connection.link?.after(1000, () => this.send([Command.version], kind))
        break
      case 'onBleDisconnect':
        if (performance.now() < this.guardedUntil) return
        this.disconnect(kind)
    }

    const heard = this.tellListeners(name as keyof DeviceDataListener, values)

    if (name === 'onBreathePoint' && second === 0) fireEvent(new DeviceNoticeEvent())
    if (name === 'onDeviceMark' && !heard) fireEvent(new DeviceNoticeEvent(Report.mark))
  }

  /** Answers whether anybody listens for it. */
  private tellListeners(name: keyof DeviceDataListener, values: readonly unknown[]): boolean {
    let heard = false
    for (const listener of this.dataListeners) {
      const react = listener[name] as ((...values: readonly unknown[]) => void) | undefined
      if (!react) continue
      heard = true
      try {
        react.apply(listener, values as unknown[])
      } catch (error) {
        // One page's fault must not cost another page its samples.
        reportError(error)
      }
    }
    return heard
  }
}

export const deviceManager = new DeviceManager()
