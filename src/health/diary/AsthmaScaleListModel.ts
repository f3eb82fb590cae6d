import { apiGet } from '../../api'
import { looseInteger, type RecordOf, record, textForm } from '../../api/read'
import { readable } from '../../api/readable'
import { AssessmentScalePage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { config } from '../../platform/config'
import { currentPatient } from '../../session/patients'
import { PatientRecordModel } from '../PatientRecordModel'

const AsthmaScale = record({
  name: textForm.or(''),
  /** 2 as long as it waits to be filled in. */
  status: looseInteger,
  type: textForm.or(''),
})
type AsthmaScale = RecordOf<typeof AsthmaScale>

class AsthmaScales extends PatientRecordModel<readonly AsthmaScale[]> {
  protected async loadOf(patientId: number) {
    const query = { jzrid: patientId }
    const answer = await apiGet('dudiraz/questionnaire/getquestionnairelist', query, { signal: this.signal })
    answer.orThrow('出错了')
    const { result } = answer.res
    return Array.isArray(result) ? readable(result, AsthmaScale.fromJson) : this.record
  }
}

export class AsthmaScaleListModel extends PageModel {
  readonly scales = this.part(new AsthmaScales())

  override start() {
    this.scales.load()
  }

  fillIn({ type }: AsthmaScale) {
    return this.once(async () => {
      const query = new URLSearchParams({ type, jzrid: String(currentPatient()?.id) })
      await openPage(AssessmentScalePage, {
        url: `${config.apiHost}dudiraz/questionnaire/questionnairedetail?${query}`,
      })
      this.scales.refresh()
    })
  }
}
