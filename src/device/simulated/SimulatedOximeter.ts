import type { Role } from '../deviceFamilies'
import { crc8 } from '../protocol/crc8'
import { SimulatedDevice } from './SimulatedDevice'

/** What a probe sends that isn't worn. */
const NO_SPO2 = 127
const NO_PULSE = 255

/** The ring answers each question with one reading; the others send one a second as soon as they were told to. */
export class SimulatedOximeter extends SimulatedDevice {
  private timer?: ReturnType<typeof setInterval>

  protected written(role: Role, bytes: Uint8Array) {
    if (role !== 'write') return
    if (this.label === 'O2Ring') {
      if (bytes[0] === 0xaa) this.send(this.packet())
    } else if (bytes[0] === 0x9b) {
      this.timer ??= setInterval(() => this.send(this.packet()), 1000)
    }
  }

  protected disconnected() {
    clearInterval(this.timer)
    this.timer = undefined
  }

  private packet(): number[] {
    const { oximeterWorn } = this.simulation
    const spo2 = oximeterWorn ? this.simulation.spo2 : NO_SPO2
    const pulseRate = oximeterWorn ? this.simulation.pulseRate : NO_PULSE
    if (this.label !== 'O2Ring') return [0xeb, 0x01, (pulseRate & 0x80) >> 6, pulseRate & 0x7f, spo2, 0, 0, 0]
    const data = [spo2, pulseRate, ...new Array<number>(11).fill(0)]
    const packet = [0x55, 0x17, 0xe8, 0, 0, data.length, 0, ...data]
    return [...packet, crc8(packet)]
  }
}
