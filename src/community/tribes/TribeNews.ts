import { clearTrends, fetchTrend } from '../../session/news'
import { isLoggedIn } from '../../session/session'
import { BaseModel } from '../../ui/BaseModel'

const names = {
  questions: 'trend_my_question',
  health: 'trend_tribe_health_advice',
  reports: 'trend_tribe_report_advice',
}
type Trend = keyof typeof names
const trends = Object.keys(names) as Trend[]

/** What is new for a member. A mark shows that there's something, whatever its number. */
export class TribeNews extends BaseModel {
  counts: Readonly<Record<Trend, number>> = { questions: 0, health: 0, reports: 0 }

  constructor(private readonly tribeId: number) {
    super()
  }

  load() {
    if (isLoggedIn()) for (const trend of trends) this.loadTrend(trend)
  }

  private async loadTrend(trend: Trend) {
    const found = await fetchTrend(names[trend], this.signal, this.tribeId)
    if (found === undefined) return
    // Below 0 only that of guidance means that there's nothing.
    this.counts = { ...this.counts, [trend]: trend === 'health' ? Math.max(0, found) : found }
    this.notify()
  }

  /** The user looks at their questions. */
  async forget() {
    if (!isLoggedIn() || this.counts.questions === 0) return
    for (const trend of trends) if ((await clearTrends(names[trend], this.tribeId)).ok) this.loadTrend(trend)
  }
}
