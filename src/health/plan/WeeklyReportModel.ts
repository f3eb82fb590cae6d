import { apiGet } from '../../api'
import { isNothing } from '../../api/json'
import { any, looseInteger, looseNumber, type RecordOf, record, textForm } from '../../api/read'
import { readableList } from '../../api/readable'
import { RespiratoryTestMenu } from '../../measure/pages'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { log } from '../../platform/log'
import { LungTestSummary } from '../overview'
import { PatientRecordModel } from '../PatientRecordModel'

const SentReport = record({ weekly: any, test_data: any })

const TrainedWeek = record({
  /** How many days it looks back upon. */
  day: looseInteger.or(7),
  /** How much of the plan was done on these days, in percent. */
  completion: looseNumber,
  /** How much more that is than before. */
  lifting: looseNumber,
  /** How many times each kind of training was done. */
  pie_data: readableList(record({ num: looseInteger.or(0), name: textForm.or('') })).or([]),
})
export type TrainedWeek = RecordOf<typeof TrainedWeek>

export interface WeeklyReport {
  week?: TrainedWeek
  /** The latest one. */
  test?: LungTestSummary
  /** Some of it couldn't be read. What is missing may be there all the same. */
  isDamaged?: boolean
}

export class WeeklyReportModel extends PageModel {
  readonly report = this.part(new ReportOfWeek())

  override start() {
    this.report.load()
  }

  /** Back from it, the report has the new test. */
  goToTest() {
    return this.once(async () => {
      await openPage(RespiratoryTestMenu)
      this.report.refresh()
    })
  }
}

class ReportOfWeek extends PatientRecordModel<WeeklyReport> {
  protected async loadOf(patientId: number) {
    const result = await apiGet('plan/weekly', { jzrid: patientId }, { signal: this.signal })
    const { weekly, test_data: test } = SentReport.readOrEmpty(result.orThrow())
    const report: WeeklyReport = {}
    try {
      if (!isNothing(weekly)) report.week = TrainedWeek.fromJson(weekly)
      if (!isNothing(test)) report.test = LungTestSummary.fromJson(test)
    } catch (error) {
      log('weekly report is damaged', error)
      report.isDamaged = true
    }
    return report
  }
}
