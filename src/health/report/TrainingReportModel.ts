import { asObject } from '../../api'
import { fetchLatestTraining } from '../../store'
import { type BreathReport, readBreathReport } from './breathReport'
import { ReportModel } from './ReportModel'
import { ReportPerson } from './ReportPerson'

/** The latest training of the person measured. */
export class TrainingReportModel extends ReportModel<BreathReport> {
  protected request(patientId: number) {
    return fetchLatestTraining(patientId, this.signal)
  }

  protected read = readLatestTraining
}

/** One answer holds it all. Who never trained has a training without breaths there. */
export function readLatestTraining(data: unknown): BreathReport | undefined {
  const report = readBreathReport(
    data,
    data,
    ReportPerson.fromJson(asObject(asObject(data)?.wenzhenRecord) ?? {}),
  )
  return report?.breaths.length ? report : undefined
}
