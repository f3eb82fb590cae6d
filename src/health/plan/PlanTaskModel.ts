import { apiGet } from '../../api'
import { looseInteger, type RecordOf, record, textForm } from '../../api/read'
import { currentPatient } from '../../app/measuredPersons'
import { PageModel } from '../../app/navigation/Page'
import { localDate } from '../../platform/dates'
import { fireEvent } from '../../ui/events'
import { showToast } from '../../ui/overlays/toast'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { PlanChangedEvent } from './PlanChangedEvent'
import type { PlanTaskArgs } from './pages'

const PlanTaskInfo = record({
  /** 1 once it's done. */
  is_complete: looseInteger,
  /** On how many days it has been done. */
  plan_complete_day: looseInteger.or(0),
  setting: record({
    background_img: textForm,
    video_cover_url: textForm,
    /** A whole address. */
    video_url: textForm,
    /** HTML. */
    content: textForm,
  }).or({}),
})

/** One task on one day, which can be checked in. */
export class PlanTaskModel<Args extends PlanTaskArgs> extends PageModel<Args, true | 'training'> {
  readonly info = this.part(new PlanTaskInfoModel(this.args))

  override start() {
    this.info.load()
  }

  async checkIn(doneText: string) {
    const { record, planDate } = this.args
    // Midnight may have passed since the page was opened.
    const is_sign = planDate === localDate() ? 0 : 1
    const reply = await this.sendOnce({ id: record.id, is_sign, plan_date: planDate }, async (query) => {
      const reply = await apiGet('plan/complete', query)
      if (reply.ok && this.disposed) fireEvent(new PlanChangedEvent())
      return reply
    })
    showToast(reply.ok ? (is_sign ? '补签打卡成功' : doneText) : reply.errorMsg || '出错了')
    if (reply.ok) this.close(true)
  }
}

class PlanTaskInfoModel extends RecordViewModel<RecordOf<typeof PlanTaskInfo>> {
  constructor(private readonly args: PlanTaskArgs) {
    super()
  }

  protected async loadData() {
    const { record, planDate: plan_date } = this.args
    const query = { jzrid: currentPatient()?.id, id: record.id, plan_date }
    return PlanTaskInfo.fromJson((await apiGet('plan/user/info', query, { signal: this.signal })).orThrow())
  }
}
