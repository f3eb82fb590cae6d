/*
 * Lists the day records of the current patient: page 1 of the server's list, followed by one
 * record made on the spot. The model's `start` and the retry of the state view run the same
 * `load`, and the page draws whatever `records` holds then.
 */
import { apiGet, recordsOf } from '../../api'
import { currentPatient } from '../../app/measuredPersons'
import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { DayRecordEntry } from '../../health/history/DayRecordEntry'
import { DayRecord } from '../../health/history/dayRecords'
import { ViewStateBody } from '../../ui/states/ViewStateBody'

/** Every kind of record, until the page that lists a day's is built. */
class DayRecordsModel extends PageModel {
  records: DayRecord[] = []

  override start() {
    this.load()
  }

  /**
   * An arrow function keeps its `this` when the page hands it over as `onRetry`.
   */
  readonly load = () =>
    this.busyWhile(async () => {
      const query = { jzrid: currentPatient()?.id, page: 1 }
      const measured = recordsOf(await apiGet('breath/report/date/list', query), DayRecord)
      // Set only once the answer has been read, so a failed request leaves the earlier records in
      // place.
      this.records = [...measured, DayRecord.fromJson({ train_model: 0 })]
    })
}

function DayRecordsPage({ model }: { model: DayRecordsModel }) {
  return (
    <PageFrame title="历史记录" onBack={() => model.back()}>
      <ViewStateBody model={model} onRetry={model.load}>
        {() => (
          <div style={{ display: 'grid', gap: 12, padding: '12px var(--page-margin)' }}>
            {model.records.map((record, at) => (
              <DayRecordEntry key={at} record={record} />
            ))}
          </div>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

export default pageModule(DayRecordsModel, DayRecordsPage)
