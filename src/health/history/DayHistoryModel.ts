import { apiGet, recordsOf } from '../../api'
import { PageModel } from '../../navigation/Page'
import type { PatientProfile } from '../../session/PatientProfile'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { DayRecord } from './DayRecord'

class DayRecordList extends PagedListModel<DayRecord> {
  constructor(
    private readonly person: PatientProfile,
    private readonly date: string,
  ) {
    super()
  }

  /** Each kind counts for itself. */
  protected override keyOf(record: DayRecord) {
    return Object.values(record).join()
  }

  protected async loadPage(page: number) {
    const query = { jzrid: this.person.id, page, date: this.date, with_rct: 1 }
    return recordsOf(await apiGet('breath/report/date/list', query, { signal: this.signal }), DayRecord)
  }
}

/** All that a person did on a day. */
export class DayHistoryModel extends PageModel<{ person: PatientProfile; date: string }> {
  readonly records = this.part(new DayRecordList(this.args.person, this.args.date))

  override start() {
    this.records.initData()
  }
}
