import { BreathWaveProcessor, type CmH2O, type LitresPerSecond } from '../breath'

/** Of a breath that is only noticed after so many samples too much is missing. */
const MISSED_AT_MOST = 10

/** The breath that the trainer is just measuring, from its first sample until somebody ends it. */
export class IncomingBreath {
  current?: BreathWaveProcessor

  constructor(
    /** See `breathParamGForDevice`. Asked for each breath: the trainer's version comes a while after the connection. */
    private readonly paramG: () => CmH2O,
  ) {}

  /** Answers the breath, or nothing for what is left of one that has been ended. */
  add(point: number, pressure: CmH2O, flow: LitresPerSecond): BreathWaveProcessor | undefined {
    if (!this.current && point > MISSED_AT_MOST) return undefined
    this.current ??= new BreathWaveProcessor(this.paramG())
    this.current.addSample(point, pressure, flow)
    return this.current
  }

  /** Whatever comes next belongs to another breath. */
  end(): BreathWaveProcessor | undefined {
    const breath = this.current
    this.current = undefined
    return breath
  }
}
