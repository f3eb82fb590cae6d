import { type CmH2O, VIBRATION_SAMPLE_SECONDS } from '../breath'
import { savedVibrationWindow } from './savedVibrationWindow'

/** By how much the pressure has to turn back before it counts as a turn. */
const LEAST_SWING: CmH2O = 0.5
const CYCLES_TO_A_FREQUENCY = 10
/** Where the wave counts as fastest until a frequency was measured. */
const FASTEST_AT_FIRST = 500

/** How fast, how far and around which pressure a therapy vibrates. Each sample costs the same, however many came before. */
export class VibrationStatistics {
  count = 0
  /** In Hz; 0 until it's known. */
  frequency = 0
  /** How many samples there were when the frequency was highest. */
  maxFrequencyIndex = FASTEST_AT_FIRST

  private readonly frequencies = new Spread()
  private readonly amplitudes = new Spread()
  private readonly levels = new Spread()

  private rising = true
  private previous: CmH2O = 0
  /** The highest pressure since the last trough, or the lowest since the last peak. */
  private extreme: CmH2O = 0
  /** The last peak or trough. The first peak is measured from no pressure at all. */
  private turnedAt: CmH2O = 0
  private turns = 0
  private samplesSinceFrequency = 0

  /** Takes the next sample. Negative pressures count as none. */
  add(pressure: CmH2O) {
    const value = Math.max(0, pressure)
    this.count++
    this.samplesSinceFrequency++
    if (this.hasTurned(value)) this.turn()
    this.previous = value
  }

  private hasTurned(value: CmH2O): boolean {
    if (this.rising) {
      this.extreme = Math.max(this.extreme, value)
      return value < this.previous && this.extreme - value > LEAST_SWING
    }
    this.extreme = Math.min(this.extreme, value)
    return value > this.previous && value - this.extreme > LEAST_SWING
  }

  private turn() {
    const [peak, trough] = this.rising ? [this.extreme, this.turnedAt] : [this.turnedAt, this.extreme]
    this.amplitudes.add(peak - trough)
    this.levels.add((peak + trough) / 2)

    this.turnedAt = this.extreme
    this.rising = !this.rising
    this.extreme = this.rising ? 0 : Infinity
    if (++this.turns === 2 * CYCLES_TO_A_FREQUENCY) this.measureFrequency()
  }

  private measureFrequency() {
    this.frequency = CYCLES_TO_A_FREQUENCY / (this.samplesSinceFrequency * VIBRATION_SAMPLE_SECONDS)
    if (this.frequency > this.frequencies.max) this.maxFrequencyIndex = this.count
    this.frequencies.add(this.frequency)
    this.turns = 0
    this.samplesSinceFrequency = 0
  }

  /** As the record of a therapy names them. What wasn't measured is 0. */
  figures() {
    const { count, frequencies, amplitudes, levels } = this
    return {
      breathe_count: count,
      FEF25: frequencies.min,
      FEF50: frequencies.mean,
      FEF75: frequencies.max,
      ToVol: amplitudes.min,
      AvVol: amplitudes.mean,
      PkVol: amplitudes.max,
      FEV1: levels.min,
      AvSIn: levels.mean,
      PkSIn: levels.max,
      QC_result: savedVibrationWindow(count, this.maxFrequencyIndex).maxFrequencyIndex,
    }
  }
}

class Spread {
  max = 0
  private least = Infinity
  private sum = 0
  private count = 0

  add(value: number) {
    this.max = Math.max(this.max, value)
    // Where the pressure leaps, a peak can lie below its trough.
    this.least = Math.abs(Math.min(this.least, value))
    this.sum += value
    this.count++
  }

  get min(): number {
    return this.count && this.least
  }

  get mean(): number {
    return this.count && this.sum / this.count
  }
}
