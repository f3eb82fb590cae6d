import { apiGet } from '../../api'
import type { TextKey } from '../../platform/texts'
import { UserError } from '../../platform/UserError'
import { patients } from '../../session/patients'
import { isLoggedIn } from '../../session/session'
import type { ViewState } from '../../ui/BaseModel'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { COUNTED_TRAININGS, TrendReply, trendFigures } from './trendFigures'

/** What a trend can show. */
export const trendIndicators = [
  { title: 'MIP', unit: 'MIP(cmH2O)', fieldType: 1, trainModel: '1' },
  { title: '训练次数', unit: '训练次数', fieldType: 4, trainModel: COUNTED_TRAININGS },
] as const
export type ShownIndicator = (typeof trendIndicators)[number]

type Trend = TrendReply & ReturnType<typeof trendFigures>

/** How an indicator of somebody developed in a range of time. */
export class TrendRangeModel extends RecordViewModel<Trend> {
  /** Before it's looked at, a swipe can already uncover a part of it. */
  override viewState: ViewState = 'busy'
  private patientId?: number
  private indicator?: ShownIndicator

  constructor(
    readonly title: TextKey,
    private readonly dateType: number,
  ) {
    super()
  }

  /**
   * What belongs to another person or indicator goes at once; the same one's figures stay until newer ones have come. That
   * there were none must not hide a failure.
   */
  async show(patientId: number | undefined, indicator: ShownIndicator) {
    const isSame = patientId === this.patientId && indicator === this.indicator
    if (!isSame || !this.record?.points.length) this.forget()
    this.patientId = patientId
    this.indicator = indicator
    if (this.record) await this.refresh()
    else await this.load()
  }

  protected async loadData(): Promise<Trend | undefined> {
    const { patientId, indicator, signal } = this
    if (!patientId || !indicator) return this.askWhoIsMeasured()
    const { fieldType, trainModel } = indicator
    const query = {
      date_type: this.dateType,
      jzrid: String(patientId),
      field_type: fieldType,
      train_model: trainModel,
    }
    const reply = await apiGet('breath/record/texttrend', query, { signal })
    const trend = TrendReply.readOrEmpty(reply.orThrow())
    return { ...trend, ...trendFigures(trend.rows, trend.total_counts, trainModel) }
  }

  /** Whoever that is gets figures of their own. That nobody could be asked is no answer. */
  private async askWhoIsMeasured() {
    if (isLoggedIn() && !patients.isLoaded && !(await patients.load())) throw new UserError(patients.failure)
    return undefined
  }
}
