import { isTraining, TrainModel } from '../../src/measure/breath'
import { dateOf, localDate } from '../../src/platform/dates'
import type { Api } from '../api'
import { dayBefore } from '../days'
import { ok } from '../reply'
import { personOf, reportsOf, testsOf } from '../reports'
import { testSummary } from './overview'

const DAYS = 7

/** How the week of somebody in rehabilitation went; of others it knows no more than their latest test. */
export function weeklyReportRoutes(api: Api): void {
  api.get('plan/weekly', ({ data }) => {
    const person = personOf(api.state, data.jzrid)
    if (!person) return ok({})
    const reports = reportsOf(api.state, person)
    const [test] = testsOf(reports)
    const ofWeek = (weeksAgo: number) => {
      const [after, last] = [weeksAgo + 1, weeksAgo].map((week) => localDate(dayBefore(DAYS * week)))
      return reports.filter(({ time }) => dateOf(time) > after! && dateOf(time) <= last!)
    }
    const completion = (weeksAgo: number) => {
      const days = new Set(ofWeek(weeksAgo).map(({ time }) => dateOf(time)))
      return Math.round((100 * days.size) / DAYS)
    }
    const times = (name: string, num: number) => ({ name, num: String(num) })
    const week = ofWeek(0)
    return ok({
      ...(person.inProject && {
        weekly: {
          day: DAYS,
          completion: completion(0),
          lifting: completion(0) - completion(1),
          pie_data: [
            times('呼吸训练', week.filter(({ model }) => isTraining(model)).length),
            times('气道廓清', week.filter(({ model }) => model === TrainModel.vibration).length),
            times('八段锦', 4),
            times('助眠呼吸法', 6),
            times('冥想观呼吸', 1),
          ],
        },
      }),
      ...(test && { test_data: testSummary(test, person) }),
    })
  })
}
