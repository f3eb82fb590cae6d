import { ApiResult, responseDataList } from '../../../api'
import { toText } from '../../../api/read'
import { AssessmentReport } from '../../../measure/inhaler'
import {
  fetchAssessmentReport,
  showSaveCacheTrainDataDialog,
  unsentResult,
  unsentResults,
} from '../../../store'
import { showToast } from '../../../ui/overlays/toast'
import type { InhalerAssessmentReportArgs } from '../../pages'
import { ReportModel } from '../ReportModel'
import { ASSESSMENT, fetchLatestMedicationBreathDetails } from './inhalerRequests'

/** What became of one assessment of inhalers: the latest one, or the one with this group key. */
export class InhalerAssessmentReportModel extends ReportModel<AssessmentReport> {
  constructor(
    private readonly assessment?: InhalerAssessmentReportArgs,
    private readonly leave = () => {},
  ) {
    super()
  }

  protected async request(patientId: number): Promise<ApiResult> {
    if (this.assessment) return this.fetchReport(patientId, this.assessment)

    const latest = await fetchLatestMedicationBreathDetails(patientId, ASSESSMENT, this.signal)
    if (!latest.ok) return latest
    const groupKey = responseDataList(latest)[0]?.group_key
    return groupKey ? this.fetchReport(patientId, { groupKey: toText(groupKey) }) : new ApiResult({})
  }

  protected read = AssessmentReport.fromJson

  /** An assessment that was made has a report: what is refused then can only have failed. */
  protected override refused(result: ApiResult) {
    if (this.assessment) result.orThrow('出错了')
    showToast(result.errorMsg || '出错了')
  }

  private async fetchReport(patientId: number, { groupKey, endsAssessment }: InhalerAssessmentReportArgs) {
    // What ends an assessment goes on when the page is left.
    const result = await fetchAssessmentReport(patientId, groupKey, endsAssessment ? undefined : this.signal)
    // An earlier try may have left it on the phone.
    if (result.ok) void unsentResults.remove(groupKey)
    else if (endsAssessment) void this.askLater(patientId, groupKey)
    return result
  }

  /** Lets the phone ask the back end again, before the next assessment. */
  private async askLater(patientId: number, groupKey: string) {
    const body = { jzrid: patientId, group_key: groupKey }
    const report = unsentResult('CacheTypeMedicneTraining', patientId, body, groupKey)
    if (await showSaveCacheTrainDataDialog([report], '用药评估')) this.leave()
  }
}
