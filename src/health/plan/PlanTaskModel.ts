import { apiGet, arrivedBefore, LOCAL_FAILURE, sendCounted } from '../../api'
import { looseInteger, type RecordOf, record, textForm } from '../../api/read'
import { PageModel } from '../../navigation/Page'
import { localDate } from '../../platform/dates'
import { currentPatient } from '../../session/patients'
import { fireEvent } from '../../ui/events'
import { showToast } from '../../ui/overlays/toast'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { PlanChangedEvent } from './PlanChangedEvent'
import { type PlanRecord, PlanRecordList } from './PlanRecord'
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
      const reply = await sendCounted(`check-ins ${record.id} ${planDate}`, {
        seen: timesDone(record),
        count: () => this.countCheckIns(),
        send: () => apiGet('plan/complete', query),
      })
      // Maybe only the answer was lost.
      if (this.disposed && (reply.ok || reply.code === LOCAL_FAILURE)) fireEvent(new PlanChangedEvent())
      return reply
    })
    if (reply === arrivedBefore) showToast('上次打卡已成功')
    else showToast(reply.ok ? (is_sign ? '补签打卡成功' : doneText) : reply.errorMsg || '出错了')
    if (reply.ok) this.close(true)
  }

  private async countCheckIns(): Promise<number> {
    const { record, planDate: plan_date } = this.args
    const query = { jzrid: record.jzrid ?? currentPatient()?.id, plan_date }
    const { data = [] } = PlanRecordList.readOrEmpty((await apiGet('plan/user/list', query)).orThrow())
    return timesDone(data.find(({ id }) => id === record.id))
  }
}

/** Some tasks are only done or not. */
const timesDone = ({ plan_complete_num = 0, is_complete }: PlanRecord = {}) =>
  Math.max(plan_complete_num, is_complete === 1 ? 1 : 0)

class PlanTaskInfoModel extends RecordViewModel<RecordOf<typeof PlanTaskInfo>> {
  constructor(private readonly args: PlanTaskArgs) {
    super()
  }

  protected async loadData() {
    const { record, planDate: plan_date } = this.args
    const query = { jzrid: currentPatient()?.id, id: record.id, plan_date }
    const reply = await apiGet('plan/user/info', query, { signal: this.signal })
    return PlanTaskInfo.readOrEmpty(reply.orThrow())
  }
}
