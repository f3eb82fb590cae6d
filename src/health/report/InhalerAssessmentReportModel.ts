import { ApiResult, responseDataList } from '../../api'
import { toText } from '../../api/read'
import { AssessmentReport } from '../../measure/inhaler'
import { log } from '../../platform/log'
import { fetchAssessmentReport, showSaveCacheTrainDataDialog, unsentResult, unsentResults } from '../../store'
import { showToast } from '../../ui/overlays/toast'
import type { AssessmentReportArgs } from '../pages'
import { ASSESSMENT, fetchLatestMedicationBreathDetails } from './inhalerRequests'
import { ReportModel } from './ReportModel'

/** What became of one assessment of inhalers: the latest one, or the one with this group key. */
export class InhalerAssessmentReportModel extends ReportModel<AssessmentReport> {
  constructor(private readonly assessment?: AssessmentReportArgs) {
    super()
  }

  protected async request(personId: number): Promise<ApiResult> {
    if (this.assessment?.endsAssessment) return this.endAssessment(personId, this.assessment.groupKey)
    if (this.assessment) return fetchAssessmentReport(personId, this.assessment.groupKey, this.signal)

    const latest = await fetchLatestMedicationBreathDetails(personId, ASSESSMENT, this.signal)
    if (!latest.ok) return latest
    const groupKey = responseDataList(latest)[0]?.group_key
    return groupKey ? fetchAssessmentReport(personId, toText(groupKey), this.signal) : new ApiResult({})
  }

  protected read(data: unknown): AssessmentReport | undefined {
    return data === undefined ? undefined : AssessmentReport.fromJson(data)
  }

  /** An assessment that was made has a report: what is refused then can only have failed. */
  protected override refused(result: ApiResult) {
    if (this.assessment) result.orThrow()
    showToast(result.errorMsg ?? '出错了')
  }

  /** Goes on when the page is left: where the back end can't be reached, the phone asks it again later. */
  private async endAssessment(personId: number, groupKey: string): Promise<ApiResult> {
    const result = await fetchAssessmentReport(personId, groupKey)
    if (result.ok) {
      // An earlier try may have left it there.
      unsentResults.remove(groupKey).catch((error) => log('report could not be noted', groupKey, error))
    } else {
      const body = { jzrid: personId, group_key: groupKey }
      const report = unsentResult('CacheTypeMedicneTraining', personId, body, groupKey)
      void showSaveCacheTrainDataDialog([report], '用药评估')
    }
    return result
  }
}
