import type { Peripheral } from '../platform/bluetooth'
import { log } from '../platform/log'
import { BaseModel } from '../ui/BaseModel'
import { type Discovery, recognise } from './deviceFamilies'
import { OperationQueue } from './OperationQueue'
import { parseReceivedBytes } from './protocol/parseReceivedBytes'
import { ReceiveBuffer } from './protocol/ReceiveBuffer'
import type { Tell } from './protocol/reports'
import { attempt, writeFrame } from './writeFrame'

/** One connection from its first moment to its last. What it started ends with it. */
export class DeviceLink extends BaseModel {
  discovery: Discovery = { label: '', characteristics: {} }

  private readonly queue = new OperationQueue()
  private readonly buffer = new ReceiveBuffer()
  private parsing = false

  constructor(
    readonly device: Peripheral,
    private readonly tell: Tell,
  ) {
    super()
    this.own(() => this.queue.close())
  }

  /** Finds out what the device speaks, and listens to it a second later. */
  async discover() {
    await this.queue.add(async () => {
      try {
        this.discovery = recognise(await this.device.services(), this.device.name)
      } catch (error) {
        log('services not found', error)
      }
    })
    this.after(1000, () => this.enableNotifications())
  }

  /** A device that can't be heard is let go. */
  private async enableNotifications() {
    const { notify, indicate } = this.discovery.characteristics
    const heard =
      notify &&
      this.operate(async () => void this.own(await notify.subscribe((bytes) => this.receive(bytes))))
    if (indicate) void this.operate(async () => void this.own(await indicate.subscribe(() => {})))
    if ((await heard) || this.disposed) return
    log('device unknown', this.device.name)
    this.device.disconnect()
  }

  private receive(bytes: Uint8Array) {
    this.buffer.append(bytes)
    if (this.parsing) return
    // Notifications that come in a burst are read in one go.
    this.parsing = true
    this.after(0, () => {
      this.parsing = false
      parseReceivedBytes(this.buffer, this.discovery.label, this.tell)
    })
  }

  /** Meters take their commands as they are, without a frame. */
  writeToMeter(command: Uint8Array<ArrayBuffer>, acknowledged: boolean) {
    void this.operate(async () => this.discovery.characteristics.write?.write(command, acknowledged))
  }

  /** Waits for its turn and tries up to five times. */
  private operate(operation: () => Promise<void>): Promise<boolean | undefined> {
    return this.queue.add(() => attempt(5, this.queue, operation))
  }

  /** Answers whether the device has got the frame. */
  async writeFrame(frame: Uint8Array<ArrayBuffer>): Promise<boolean> {
    return (await this.queue.add(() => writeFrame(frame, this.discovery, this.queue))) ?? false
  }
}
