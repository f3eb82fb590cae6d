import { type Litres, type LitresPerMinute, type LitresPerSecond, SAMPLE_SECONDS } from '../../breath'

interface FlowTargets {
  readonly aeifMin: LitresPerMinute
  readonly aeifMax: LitresPerMinute
  readonly optimalFlow: LitresPerMinute
}

/** Samples are counted, since times that are added up drift away from what they stand for. */
const secondsOf = (samples: number) => samples / Math.round(1 / SAMPLE_SECONDS)

/** What an inhalation was worth to an inhaler, sample by sample. */
export class InhalationFigures {
  private effectiveSamples = 0
  /** In ten thousandths of a litre per second, as precise as flows are here. */
  private effectiveFlow = 0
  private readonly low = new LongestStay()
  private readonly high = new LongestStay()

  constructor(private readonly targets: FlowTargets) {}

  add(index: number, flow: LitresPerSecond) {
    const { aeifMin, aeifMax, optimalFlow } = this.targets
    // Flows arrive a trace off. One that equals a limit must not count as beyond it.
    const perMinute = Math.round(flow * 600_000) / 10_000
    if (aeifMin < perMinute && perMinute < optimalFlow) this.low.add(index)
    if (perMinute > aeifMax) this.high.add(index)
    if (aeifMin >= perMinute || perMinute >= aeifMax) return
    this.effectiveSamples++
    this.effectiveFlow += Math.round(flow * 10_000)
  }

  /** How long the flow was effective, in seconds. */
  get eit(): number {
    return secondsOf(this.effectiveSamples)
  }

  /** What was inhaled meanwhile. */
  get eiv(): Litres {
    return secondsOf(this.effectiveFlow) / 10_000
  }

  /** The longest stay below the best flow, in seconds. */
  get lowRunLongest(): number {
    return secondsOf(this.low.longest)
  }

  /** The longest stay above what is effective, in seconds. */
  get highRunLongest(): number {
    return secondsOf(this.high.longest)
  }
}

/** The longest of several stays. One counts once the flow has come back after it, and that first sample belongs to none. */
class LongestStay {
  longest = 0
  private length = 0
  private last = 0

  add(index: number) {
    if (this.last === 0 || index === this.last + 1) {
      this.last = index
      this.length++
      return
    }
    this.longest = Math.max(this.longest, this.length)
    this.length = 0
    this.last = 0
  }
}
