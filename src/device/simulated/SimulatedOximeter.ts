import type { Role } from '../deviceFamilies'
import { crc8 } from '../protocol/crc8'
import { SimulatedDevice } from './SimulatedDevice'

/** Sends a reading a second once it was asked to. */
export class SimulatedOximeter extends SimulatedDevice {
  spo2 = 97
  pulseRate = 72
  private timer?: ReturnType<typeof setInterval>

  protected written(role: Role, bytes: Uint8Array) {
    if (role !== 'write' || bytes[0] !== (this.label === 'O2Ring' ? 0xaa : 0x9b)) return
    this.disconnected()
    this.timer = setInterval(() => this.send(this.packet()), 1000)
  }

  protected disconnected() {
    clearInterval(this.timer)
  }

  private packet(): number[] {
    const { spo2, pulseRate } = this
    if (this.label !== 'O2Ring') return [0xeb, 0x01, (pulseRate & 0x80) >> 6, pulseRate & 0x7f, spo2, 0, 0, 0]
    const data = [spo2, pulseRate, ...new Array<number>(11).fill(0)]
    const packet = [0x55, 0x17, 0xe8, 0, 0, data.length, 0, ...data]
    return [...packet, crc8(packet)]
  }
}
