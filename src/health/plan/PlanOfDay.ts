import { apiGet } from '../../api'
import { localDate } from '../../platform/dates'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { type PlanWeek, readPlanWeek } from './PlanDay'
import { PlanRecordList } from './PlanRecord'

/** What one person has to do on one day, with the days around today. */
export class PlanOfDay extends RecordViewModel<{ tasks: PlanRecordList; week: PlanWeek }> {
  /** What was today when the day was chosen. */
  readonly today = localDate()

  constructor(
    readonly patientId: number | undefined,
    readonly day = localDate(),
    private readonly earlierWeek?: PlanWeek,
  ) {
    super()
  }

  /** While another day loads, the strip stays; also where only the tasks could be loaded. */
  get week(): PlanWeek | undefined {
    return this.record?.week ?? this.earlierWeek
  }

  protected async loadData() {
    const { patientId: jzrid, day: plan_date, signal } = this
    const [list, completion] = await Promise.all([
      apiGet('plan/user/list', { jzrid, plan_date }, { signal }),
      apiGet('plan/user/completion', { jzrid }, { signal }),
    ])
    const tasks = list.orThrow()
    const week = completion.ok || !this.week ? readPlanWeek(completion) : this.week
    return week.days.length ? { tasks: PlanRecordList.readOrEmpty(tasks), week } : undefined
  }
}
