import {
  effectiveSeconds,
  heartRateSummary,
  OximeterWatch,
  type OximeterWatchOptions,
  type TargetZone,
  targetZone,
  type VitalLimits,
} from '../../../measure/vitals'
import { BaseModel } from '../../../ui/BaseModel'
import { STANDARD_LIMITS } from './planLimits'

/** In seconds. A heart has so long to get going. */
const WARM_UP = 300

/** How long the same isn't said again, in milliseconds. A hint is read for three seconds of it. */
const PEACE: Record<TargetZone, number> = {
  low: 63_000,
  onTarget: Infinity,
  high: 63_000,
  // Until the patient has read it.
  alarming: Infinity,
}
const PEACE_AFTER_ALARM = 1000

/** What counts of an exercise along a video: the time and the readings for as long as the video plays. */
export class ExerciseRun extends BaseModel implements OximeterWatchOptions {
  limits: VitalLimits = STANDARD_LIMITS
  readonly vitals = this.part(new OximeterWatch(this))

  /** Since when the video plays, and for how long it did before; in milliseconds. */
  private since?: number
  private before = 0
  private readonly quietUntil = { low: 0, onTarget: 0, high: 0, alarming: 0 }

  /** Told of a heart that's too slow or too fast, and once of one that is right. */
  constructor(private readonly onHint: (zone: TargetZone) => void) {
    super()
  }

  get seconds(): number {
    const current = this.since === undefined ? 0 : performance.now() - this.since
    return Math.floor((this.before + current) / 1000)
  }

  /** The video has begun to move, or it stands still, whatever the reason. Either may be told more than once. */
  setPlaying(isPlaying: boolean) {
    const now = performance.now()
    if (this.since !== undefined) this.before += now - this.since
    this.since = isPlaying ? now : undefined
  }

  isResting(): boolean {
    return this.since === undefined
  }

  warn({ rate }: { rate: number }) {
    // A finger that moves gives 0 at times: that's no heart to speed up.
    if (rate === 0) return
    const zone = targetZone(rate, this.limits.rate)
    const now = performance.now()
    if (now < Math.max(this.quietUntil[zone], this.quietUntil.alarming)) return
    if (zone === 'low' && this.seconds <= WARM_UP) return
    this.quietUntil[zone] = now + PEACE[zone]
    this.onHint(zone)
  }

  alarmWasRead() {
    this.quietUntil.alarming = performance.now() + PEACE_AFTER_ALARM
  }

  get result() {
    const { isUsed, readings, limits } = this.vitals
    return {
      totalSeconds: this.seconds,
      effectiveSeconds: isUsed ? effectiveSeconds(readings, limits.rate) : this.seconds,
      points: isUsed ? heartRateSummary(readings, limits.rate) : {},
    }
  }
}
