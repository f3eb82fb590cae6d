import type { DeviceDataListener } from '../../device'
import { BaseModel } from '../../ui/BaseModel'
import { breathColour, type Chart } from '../../ui/chart'
import {
  type BreathLimits,
  type BreathWaveProcessor,
  type CmH2O,
  checkBreathQuality,
  coughPoint,
  DeviceBreathResult,
  isBeyondLimits,
  type Litres,
  summarizeBreathResult,
  TrainModel,
} from '../breath'
import { IncomingBreath } from '../trainer/IncomingBreath'

const BREATHS = 3
/** A breath has at least so many samples. An end that follows sooner is a repetition of the last one. */
const LEAST_SAMPLES = 3

/** Why a test takes no more breaths. Only a complete one has a result. */
export type TestOutcome = 'complete' | 'deviceLeft' | 'beyondLimits' | 'trainerLost' | 'interrupted'

interface BreathTestOptions {
  /** Gets the curves of the breaths. */
  readonly chart: Chart
  /** See `IncomingBreath`. */
  readonly paramG: () => CmH2O
  readonly limits?: () => BreathLimits | undefined
  /** The patient stopped breathing; `restNow` when another breath is wanted. */
  readonly onBreathEnd?: (restNow: boolean) => void
  /** A breath was taken into the result; the message says how it was. */
  readonly onBreathTaken?: (message: string) => void
  readonly onOver: (outcome: TestOutcome) => void
}

/**
 * Three breaths into the trainer. It listens to the trainer's messages as they come, late and repeated ones too, and
 * notifies with every sample; the page shows its state.
 */
export class BreathTest extends BaseModel implements DeviceDataListener {
  readonly result: DeviceBreathResult
  triesLeft = BREATHS
  /** A breath has begun, whatever became of it. */
  hasBegun = false
  outcome?: TestOutcome
  /** What the breath under way, or else the last one, has moved. */
  volume: Litres = 0

  private readonly incoming: IncomingBreath
  private breathing = false
  private samplesToEnd = LEAST_SAMPLES

  constructor(
    readonly trainModel: number,
    private readonly options: BreathTestOptions,
  ) {
    super()
    this.result = new DeviceBreathResult({ train_model: trainModel })
    this.incoming = new IncomingBreath(options.paramG)
  }

  onBreathePoint(_breathNumber: number, point: number, pressure: CmH2O, flow: number) {
    if (this.outcome) return
    const begins = point === 0 || !this.incoming.current
    const breath = this.incoming.add(point, pressure, flow)
    if (!breath) return

    const { chart } = this.options
    this.breathing = true
    this.hasBegun = true
    if (begins) chart.beginLiveSeries(this.result.trials.length, breathColour(this.triesLeft - 1))
    this.draw(breath)
    this.volume = breath.volume
    this.samplesToEnd = Math.max(0, this.samplesToEnd - 1)
    this.notify()
  }

  onBreathMode(mode: number, total: number, remaining: number) {
    if (this.outcome) return
    const { result, breathing, options } = this
    const breath = this.incoming.current
    this.breathing = false

    // Some trainers report every end like this. Without a breath it means that they have left the test.
    const isIdle = mode === 0 && total === 0 && remaining === 0
    if (isIdle && !breathing) {
      // For coughs it's calibrated and started anew, so until the first one it may well be idle for a moment.
      const isPreparing = this.trainModel === TrainModel.coughPeakFlow && !breath && !result.trials.length
      if (!isPreparing) this.end('deviceLeft')
      return
    }

    options.onBreathEnd?.(!!breath && result.trials.length < BREATHS - 1)
    if (this.samplesToEnd > 0) return
    this.samplesToEnd = LEAST_SAMPLES
    this.incoming.end()
    if (!breath) return

    if (isBeyondLimits(breath, this.trainModel, options.limits?.())) return this.end('beyondLimits')
    result.trials.push(breath)
    summarizeBreathResult(result)
    this.triesLeft = isIdle ? BREATHS - result.trials.length : remaining
    options.onBreathTaken?.(checkBreathQuality(breath, this.trainModel))
    if (this.triesLeft === 0 && result.trials.length === BREATHS) this.end('complete')
    this.notify()
  }

  trainerLost() {
    this.end('trainerLost')
  }

  /** Samples were missed, so a breath under way can't be measured any more. */
  interrupt() {
    if (this.breathing) this.end('interrupted')
  }

  private end(outcome: TestOutcome) {
    if (this.outcome) return
    this.outcome = outcome
    this.options.onOver(outcome)
  }

  /** Adds the samples that the chart doesn't have yet; where some were lost, several at once. */
  private draw({ samples }: BreathWaveProcessor) {
    const { chart } = this.options
    for (let index = chart.liveSeriesPointCount; index < samples.length; index++) {
      const { volume, flow } = samples[index]
      const isCough = this.trainModel === TrainModel.coughPeakFlow
      const [x, y] = isCough ? coughPoint(index, flow) : [volume, flow]
      chart.addChartPoint(x, y)
    }
  }
}
