import { looseInteger, record } from '../../api/read'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { UserError } from '../../platform/UserError'
import { measuredPersons } from '../../session/measuredPersons'
import { type PersonRecord, readPerson } from '../../session/personMeasured'
import { type ReportKind, ReportListPage } from '../pages'

const Counts = record({
  test_count: looseInteger.or(0),
  skill_count: looseInteger.or(0),
})

export class PatientReportHistoryModel extends PageModel<{ chooseMode?: boolean } | undefined, string> {
  override start() {
    this.follow(measuredPersons)
    this.load()
  }

  readonly load = () =>
    this.busyWhile(async () => {
      if (!(await measuredPersons.load())) throw new UserError(measuredPersons.failure)
    })

  get entries() {
    return measuredPersons.list.map((person) => ({
      person,
      ...readPerson(person),
      ...Counts.fromJson(person),
    }))
  }

  /** Only a test can be chosen. Who comes back from the tests without one chooses none. */
  openReports(kind: ReportKind, person: PersonRecord) {
    return this.once(async () => {
      const chooseMode = kind === 'tests' && this.args?.chooseMode
      const chosen = await openPage(ReportListPage, { kind, person, chooseMode })
      if (chooseMode) this.close(chosen as string | undefined)
      // They may have got more reports.
      else measuredPersons.load()
    })
  }
}
