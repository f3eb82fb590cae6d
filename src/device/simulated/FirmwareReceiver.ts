/*
 * Plays the receiving end of an update and reports an answer to each command through the trainer.
 * An announcement sets the expected length and sum and empties the image, chunks then fill it, and
 * the install command checks it against what was announced.
 */
import { readUint32, sumOf } from '../protocol/bytes'
import { Report } from '../protocol/codes'
import { ChunkAnswer, FirmwareAnswer, FirmwareStep } from '../protocol/firmware'
import type { SimulatedTrainer } from './SimulatedTrainer'

const LOWEST_BATTERY = 20
const INSTALL_TIME = 3000

/** The trainer's side of a firmware update: announced, received in chunks, checked, installed. */
export class FirmwareReceiver {
  private announced = { length: 0, sum: 0 }
  /**
   * Its length is also the offset at which the next chunk must start.
   */
  private image: number[] = []

  constructor(private readonly trainer: SimulatedTrainer) {}

  command(values: readonly number[]) {
    // The values begin with four bytes of length and four of sum; version, an unused byte and the
    // step follow.
    const [version, , step] = values.slice(8)
    if (step === FirmwareStep.install) this.install(version)
    else this.announce(readUint32(values, 0), readUint32(values, 4))
  }

  private announce(length: number, sum: number) {
    this.announced = { length, sum }
    this.image = []
    if (length === 0) this.answer(FirmwareAnswer.wrongSize)
    else this.answer(this.trainer.battery < LOWEST_BATTERY ? FirmwareAnswer.lowBattery : FirmwareAnswer.ready)
  }

  /** Chunks must come in their order. */
  data(values: readonly number[]) {
    const [length, ...rest] = values
    const chunk = rest.slice(4)
    // After 128 bytes only a chunk with offset 128 is taken. A repeated one is refused and leaves
    // the image as it was.
    const sound = chunk.length === length && readUint32(rest, 0) === this.image.length
    if (sound) this.image.push(...chunk)
    this.trainer.report(Report.firmwareData, sound ? ChunkAnswer.received : ChunkAnswer.refused)
  }

  private install(version: number) {
    const { length, sum } = this.announced
    // The length is compared first, so a missing chunk is answered as a wrong size, not as a wrong
    // sum.
    if (this.image.length !== length) return this.answer(FirmwareAnswer.wrongSize)
    if (sumOf(this.image) !== sum) return this.answer(FirmwareAnswer.wrongSum)
    this.answer(FirmwareAnswer.installing)
    setTimeout(() => {
      this.answer(FirmwareAnswer.done)
      this.trainer.mcuVersion = version
      // The last answer has to leave before the restart.
      setTimeout(() => this.trainer.disconnect(), 500)
    }, INSTALL_TIME)
  }

  private answer(code: number) {
    this.trainer.report(Report.firmware, code)
  }
}
