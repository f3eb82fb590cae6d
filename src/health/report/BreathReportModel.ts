import type { PatientProfile } from '../../session/PatientProfile'
import { fetchBreathDetail, fetchTrainingReport } from '../../store'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { type BreathReport, readBreathReport } from './breathReport'
import { ownerOf } from './ownerOf'
import { asReported } from './ReportPerson'

/** One test or training, by its id. */
export class BreathReportModel extends RecordViewModel<BreathReport> {
  constructor(
    private readonly recordId: number,
    private readonly person: PatientProfile | undefined,
  ) {
    super()
  }

  protected async loadData(): Promise<BreathReport | undefined> {
    const [record, bests] = await Promise.all([
      fetchBreathDetail(this.recordId, this.signal),
      fetchTrainingReport(this.recordId, this.signal),
    ])
    const json = record.orThrow()
    // Without the bests the report is still worth seeing.
    return readBreathReport(json, bests.data, asReported(await ownerOf(json, this.person)))
  }
}
