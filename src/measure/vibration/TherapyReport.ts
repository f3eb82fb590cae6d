import { pause } from '../../platform/pause'
import { keepOnPhone, taskDone, type UnsentResult, unsentResult, unsentResults, withhold } from '../../store'
import { BaseModel } from '../../ui/BaseModel'
import { buildReportBody, curvePoint, DeviceBreathResult, ReportSource, TrainModel } from '../breath'
import type { PrescribedVibration } from '../pages'
import { keepMeasured } from '../trainer/uploadBreathReport'
import { savedVibrationWindow } from './savedVibrationWindow'
import type { VibrationSettings } from './VibrationSettings'
import type { VibrationTherapy } from './VibrationTherapy'

/** How often it looks whether the patient has stopped blowing, in milliseconds. */
const LOOK_EVERY = 200
/** Nobody blows for longer, in seconds. */
const LONGEST_EXHALATION = 15

interface Context {
  readonly userId: number
  readonly patientId: number
  readonly deviceName: string
  readonly prescription?: PrescribedVibration
}

export interface MeasuredTherapy {
  readonly report: Promise<UnsentResult>
  /** For the plan, if one prescribed the therapy. */
  readonly progress: readonly UnsentResult[]
}

/**
 * A therapy on its way to the back end and to its plan. The phone has it exhalation by exhalation, so that a closed app loses
 * at most the last one; as long as its page is open, nobody else offers or sends it.
 */
export class TherapyReport extends BaseModel {
  private readonly id = crypto.randomUUID()
  private readonly progressId = crypto.randomUUID()
  private isOver = false
  private isCopying = false
  private copiedSeconds = 0
  private seenSeconds = 0
  private written: Promise<unknown> = Promise.resolve()

  constructor(
    private readonly therapy: VibrationTherapy,
    private readonly settings: VibrationSettings,
    private readonly context: Context,
  ) {
    super()
    for (const id of [this.id, this.progressId]) this.own(withhold(id, () => this.written))
    this.every(LOOK_EVERY, () => this.look())
  }

  /** To write down a long therapy takes a slow phone a moment, for which the wave stands still best between two exhalations. */
  private look() {
    const { canSave, seconds } = this.therapy
    const isBlowing = seconds > this.seenSeconds
    this.seenSeconds = seconds
    if (this.isOver || this.isCopying || !canSave) return
    if (seconds > this.copiedSeconds + (isBlowing ? LONGEST_EXHALATION : 0)) this.copy()
  }

  private async copy() {
    this.isCopying = true
    this.copiedSeconds = this.therapy.seconds
    const report = unsentResult('CacheTypeVibration', this.context.patientId, this.body(), this.id)
    this.written = keepOnPhone(report, ...this.progress())
    await this.written
    this.isCopying = false
  }

  /** Keeps all of it, to be sent. */
  finish(): MeasuredTherapy {
    this.isOver = true
    const body = this.body()
    const progress = this.progress()
    const earlier = this.written
    const keep = async () => {
      // The tap gets its answer first: to write down so long a wave takes a slow phone a moment.
      await Promise.all([earlier, pause(0)])
      const [report] = await Promise.all([
        keepMeasured(body, 'CacheTypeVibration', this.context.patientId, this.id),
        ...progress.map((done) => keepOnPhone(done)),
      ])
      return report
    }
    const report = keep()
    this.written = report
    return { report, progress }
  }

  /** Unless it's finished, the patient doesn't want it. */
  discard() {
    if (this.isOver) return
    this.isOver = true
    const remove = () => Promise.all([this.id, this.progressId].map((id) => unsentResults.remove(id)))
    this.written = this.written.then(remove)
  }

  private progress(): UnsentResult[] {
    const { patientId, prescription } = this.context
    if (!prescription?.planContentId) return []
    const { planContentId } = prescription
    const seconds = Math.round(this.therapy.seconds)
    return [{ ...taskDone('CacheTypePlanVibration', patientId, planContentId, seconds), id: this.progressId }]
  }

  private body() {
    const { userId, patientId, deviceName, prescription } = this.context
    return buildReportBody(vibrationResult(this.therapy, this.settings), {
      userId,
      patientId,
      deviceName,
      source: prescription ? ReportSource.plan : ReportSource.vibration,
      toneCount: this.therapy.exhalations,
      totalTime: this.therapy.seconds.toFixed(1),
    })
  }
}

function vibrationResult(
  { samples, statistics }: VibrationTherapy,
  { mode, level, frequency }: VibrationSettings,
): DeviceBreathResult {
  const { start, end } = savedVibrationWindow(samples.length, statistics.maxFrequencyIndex)
  const points = samples.slice(start, end).map((pressure) => curvePoint(0, pressure))

  return new DeviceBreathResult({
    ...statistics.figures(),
    train_model: TrainModel.vibration,
    train_type: mode,
    difficultyLevel: level,
    target_load: frequency,
    PM2_5: 2,
    pointArray: [{ timeStart: Math.floor(Date.now() / 1000), targetLoad: 3, points }],
  })
}
