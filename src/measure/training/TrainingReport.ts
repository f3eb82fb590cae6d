import type { ApiResult, JsonObject } from '../../api'
import {
  isUnwanted,
  postTrainingReport,
  showSaveCacheTrainDataDialog,
  type UnsentResult,
  unsentResult,
  unsentResults,
  withhold,
} from '../../store'
import { BaseModel } from '../../ui/BaseModel'
import type { DeviceBreathResult } from '../breath'
import { keepBreathReport, type UploadContext, uploadBreathReport } from '../trainer/uploadBreathReport'

/**
 * A training on its way to the back end. The phone has it from its first breath on, so that a closed app loses nothing;
 * as long as its page is open, nobody else offers or sends it.
 */
export class TrainingReport extends BaseModel {
  private readonly id = crypto.randomUUID()
  private kept?: Promise<UnsentResult>
  private sent?: Promise<ApiResult>
  /** For its plan; see `uploadBreathReport`. */
  private progress?: UnsentResult

  constructor(
    private readonly result: DeviceBreathResult,
    /** Read anew with each breath. */
    private readonly context: UploadContext,
    private readonly post = postTrainingReport,
  ) {
    super()
    const release = withhold(this.id)
    this.own(async () => {
      // Whoever sent it sooner would find it on the phone once more.
      await this.kept
      release()
    })
  }

  /** Without a breath there is nothing to report. */
  get isEmpty(): boolean {
    return !this.kept
  }

  /** Keeps the training as it is now. */
  secure() {
    const earlier = this.kept
    const keep = async () => {
      await earlier
      return keepBreathReport(this.result, 'CacheTypeTrain', this.context, this.id)
    }
    this.kept = keep()
  }

  /** Whoever asks again gets the same answer, unless the back end hasn't taken it. */
  send(planProgress?: JsonObject): Promise<ApiResult> {
    this.sent ??= this.upload(planProgress)
    return this.sent
  }

  private async upload(planProgress?: JsonObject): Promise<ApiResult> {
    if (planProgress) this.progress ??= this.withProgress(planProgress)
    const isTaken = (reply: ApiResult) => reply.ok || isUnwanted(reply)
    const options = { isTaken, post: this.post, progress: this.progress }
    const reply = await uploadBreathReport(await this.kept!, options)
    if (!isTaken(reply)) this.sent = undefined
    // Of a training that is sent, the plan hears with the patient's rating.
    else if (this.progress) await unsentResults.remove(this.progress.id)
    return reply
  }

  private withProgress(body: JsonObject): UnsentResult {
    const progress = unsentResult('CacheTypePlanTrain', this.context.patientId, body)
    this.own(withhold(progress.id))
    return progress
  }

  /** Leaves it to the next check. See `showSaveCacheTrainDataDialog`. */
  async keepForLater() {
    const training = await this.kept!
    return showSaveCacheTrainDataDialog(this.progress ? [training, this.progress] : [training])
  }
}
