import type { ApiResult } from '../../api'
import {
  isUnwanted,
  keepOnPhone,
  postTrainingReport,
  showSaveCacheTrainDataDialog,
  type UnsentResult,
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
  /** What its plan hears of it, if one asked for it. */
  private execution?: UnsentResult

  constructor(
    private readonly result: DeviceBreathResult,
    /** Read anew with each breath. */
    private readonly context: UploadContext,
    private readonly post = postTrainingReport,
  ) {
    super()
    this.own(withhold(this.id, () => this.kept))
  }

  /** Without a breath there is nothing to report. */
  get isEmpty(): boolean {
    return !this.kept
  }

  /** Keeps the training as it is now. */
  secure(execution?: UnsentResult) {
    this.take(execution)
    const earlier = this.kept
    const keep = async () => {
      await earlier
      const report = await keepBreathReport(this.result, 'CacheTypeTrain', this.context, this.id)
      if (execution) await keepOnPhone(execution)
      return report
    }
    this.kept = keep()
  }

  /** Whoever asks again gets the same answer, unless the back end hasn't taken it. */
  send(execution?: UnsentResult): Promise<ApiResult> {
    this.take(execution)
    this.sent ??= this.upload()
    return this.sent
  }

  private take(execution?: UnsentResult) {
    if (execution && !this.execution) this.own(withhold(execution.id, () => this.kept))
    this.execution = execution
  }

  private async upload(): Promise<ApiResult> {
    const { post, execution } = this
    const isTaken = (reply: ApiResult) => reply.ok || isUnwanted(reply)
    const reply = await uploadBreathReport(await this.kept!, { isTaken, post, progress: execution })
    if (!isTaken(reply)) this.sent = undefined
    // What the back end has no use for counts for no plan. Otherwise the phone has it until the patient has rated it.
    else if (execution && !reply.ok) await unsentResults.remove(execution.id)
    return reply
  }

  /** Whether it waits on the phone. */
  async isKept(): Promise<boolean> {
    return (await unsentResults.get(this.id).catch(() => undefined)) !== undefined
  }

  /** Leaves it to the next check. See `showSaveCacheTrainDataDialog`. */
  async keepForLater() {
    const training = await this.kept!
    return showSaveCacheTrainDataDialog(this.execution ? [training, this.execution] : [training])
  }
}
