import {
  type CmH2O,
  type Joules,
  type Litres,
  type LitresPerMinute,
  type LitresPerSecond,
  SAMPLE_SECONDS,
  type Watts,
} from './units'

const WATTS_PER_CMH2O_LITRE_PER_SECOND = 0.09806679
const SAMPLES_PER_MINUTE = 3000

/** `analysisMode` in which the processor counts single breaths, for the maximal voluntary ventilation. */
const COUNTS_BREATHS = 6
const PHASE_CHANGE: LitresPerSecond = 0.1
const SURE_PHASE_CHANGE: LitresPerSecond = 1
const SAMPLES_TO_CHANGE_PHASE = 2
const SAMPLES_TO_ESTIMATE_VENTILATION = 300

export interface BreathSample {
  pressure: CmH2O
  flow: LitresPerSecond
  /** Breathed since the start, this sample included. */
  volume: Litres
}

export const ZERO_SAMPLE: Readonly<BreathSample> = { pressure: 0, flow: 0, volume: 0 }

/** One breath: the samples that the trainer sent, without gaps, and the figures that grow with them. */
export class BreathWaveProcessor {
  samples: BreathSample[] = []

  /** The flow of largest magnitude, with its sign. */
  peakFlow: LitresPerSecond = 0
  /** The largest pressure, with the share that the flow through the trainer hides: MIP or MEP. */
  peakPressure: CmH2O = 3
  volume: Litres = 0
  peakPower: Watts = 0
  energy: Joules = 0

  /** Milliseconds of the clock when the breath was set up; stored with its curve. */
  startTime = new Date().getMilliseconds()

  /** Where the breath really began, as a sample index. It can lie before the first sample. */
  zeroIndex = 0
  /** Volumes 1, 3 and 6 seconds after that; 0 until they are computed. */
  fev1Volume: Litres = 0
  fev3Volume: Litres = 0
  fev6Volume: Litres = 0

  /** What `checkBreathQuality` found. */
  qcCode = 0
  qcGrade = 'F'
  endVolume: Litres = 0

  breathCycles = 0
  totalCycleSamples = 0
  totalInhaledVolume: Litres = 0
  meanBreathVolume: Litres = 0
  minuteVentilation: LitresPerMinute = 0
  private inhalePhase = true
  private phaseDebounce = 0
  private cycleSamples = 0
  private breathInhaledVolume: Litres = 0

  constructor(
    /** What 1 L/s through the connected trainer adds to the pressure; see `breathParamGForDevice`. */
    readonly paramG: CmH2O,
    readonly analysisMode = 1,
  ) {}

  /** Starts the breath anew. */
  reset() {
    const { paramG, analysisMode, startTime } = this
    Object.assign(this, new BreathWaveProcessor(paramG, analysisMode), { startTime, peakPressure: 0 })
  }

  /**
   * Takes the next sample; index 0 starts a new breath. Lost samples are filled with copies of this one.
   * The link delivers in order, so a sample that isn't ahead of the last one is a repetition: counting it
   * again would add to the volume.
   */
  addSample(index: number, pressure: CmH2O, flow: LitresPerSecond) {
    if (index === 0) this.reset()
    else if (this.samples.length === 0) this.samples.push(ZERO_SAMPLE)

    while (this.samples.length <= index) this.pushPoint(pressure, flow)
  }

  private pushPoint(pressure: CmH2O, flow: LitresPerSecond) {
    if (Math.abs(flow) > Math.abs(this.peakFlow)) this.peakFlow = flow
    this.peakPressure = Math.max(this.peakPressure, pressure + flow * this.paramG)

    const volume = flow * SAMPLE_SECONDS
    this.volume += volume

    const power = pressure * flow * WATTS_PER_CMH2O_LITRE_PER_SECOND
    this.peakPower = Math.max(this.peakPower, power)
    this.energy += power * SAMPLE_SECONDS

    if (this.analysisMode === COUNTS_BREATHS) this.countBreaths(flow, volume)
    this.samples.push({ pressure, flow, volume: this.volume })
  }

  private countBreaths(flow: LitresPerSecond, volume: Litres) {
    const begins = flow > PHASE_CHANGE && !this.inhalePhase
    const ends = flow < -PHASE_CHANGE && this.inhalePhase

    if (!begins && !ends) {
      this.cycleSamples += 1
      if (flow > 0) this.breathInhaledVolume += volume
      this.phaseDebounce = 0
      return
    }

    this.phaseDebounce += 1
    if (this.phaseDebounce < SAMPLES_TO_CHANGE_PHASE && Math.abs(flow) < SURE_PHASE_CHANGE) return

    this.inhalePhase = begins
    if (begins) this.beginBreath(volume)
    else this.cycleSamples += 1
  }

  private beginBreath(volume: Litres) {
    this.breathCycles += 1
    this.totalInhaledVolume += this.breathInhaledVolume
    this.breathInhaledVolume = volume
    this.totalCycleSamples += this.cycleSamples
    this.cycleSamples = 1
    this.meanBreathVolume = this.totalInhaledVolume / this.breathCycles

    if (this.minuteVentilation === 0 && this.samples.length >= SAMPLES_TO_ESTIMATE_VENTILATION) {
      this.minuteVentilation = (SAMPLES_PER_MINUTE / this.totalCycleSamples) * this.totalInhaledVolume
    }
  }
}
