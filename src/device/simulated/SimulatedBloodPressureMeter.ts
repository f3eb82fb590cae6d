import { uint16Bytes } from '../protocol/bytes'
import { SimulatedDevice } from './SimulatedDevice'

/** Measures when someone presses its button. */
export class SimulatedBloodPressureMeter extends SimulatedDevice {
  systolic = 124
  diastolic = 79
  private timer?: ReturnType<typeof setInterval>

  /** Pumps up to 160 and answers the result, or fails as a real one does when the cuff sits badly. */
  measure(fails = false) {
    clearInterval(this.timer)
    let pressure = 0
    this.timer = setInterval(() => {
      pressure += 10
      if (pressure <= 160) return this.sendPacket(5, [0, 0, 0, 0, pressure])
      clearInterval(this.timer)
      if (fails) return this.sendPacket(7, [0, 0])
      this.sendPacket(6, [
        ...new Array(7).fill(0),
        ...uint16Bytes(this.systolic),
        ...uint16Bytes(this.diastolic),
      ])
    }, 300)
  }

  private sendPacket(state: number, values: readonly number[]) {
    this.send([0xa5, 0, 0, 0, 1, state, ...values])
  }

  /** Nothing is ever written to it. */
  protected written() {}

  protected disconnected() {
    clearInterval(this.timer)
  }
}
