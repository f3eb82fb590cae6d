import { apiGet } from '../../api'
import { looseInteger, type RecordOf, record, textForm } from '../../api/read'
import { readable } from '../../api/readable'
import { currentPatient, measuredPersons } from '../../app/measuredPersons'
import { openPage } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { AssessmentScalePage } from '../../media/pages'
import { config } from '../../platform/config'
import { RecordViewModel } from '../../ui/states/RecordViewModel'

const AsthmaScale = record({
  name: textForm.or(''),
  /** 2 as long as it waits to be filled in. */
  status: looseInteger,
  type: textForm.or(''),
})
type AsthmaScale = RecordOf<typeof AsthmaScale>

class AsthmaScales extends RecordViewModel<readonly AsthmaScale[]> {
  constructor(private readonly patientId: number | undefined) {
    super()
  }

  protected async loadData() {
    const query = { jzrid: this.patientId }
    const answer = await apiGet('dudiraz/questionnaire/getquestionnairelist', query, { signal: this.signal })
    answer.orThrow('出错了')
    const { result } = answer.res
    return Array.isArray(result) ? readable(result, AsthmaScale.fromJson) : this.record
  }
}

export class AsthmaScaleListModel extends PageModel {
  patientId = currentPatient()?.id
  scales = this.part(new AsthmaScales(this.patientId))

  override start() {
    this.follow(measuredPersons, () => this.followPerson())
    this.scales.load()
  }

  private followPerson() {
    const id = currentPatient()?.id
    if (id === this.patientId) return
    this.scales.dispose()
    this.patientId = id
    this.scales = this.part(new AsthmaScales(id))
    this.scales.load()
    this.notify()
  }

  fillIn({ type }: AsthmaScale) {
    return this.once(async () => {
      const query = new URLSearchParams({ type, jzrid: String(this.patientId) })
      await openPage(AssessmentScalePage, {
        url: `${config.apiHost}dudiraz/questionnaire/questionnairedetail?${query}`,
      })
      this.scales.refresh()
    })
  }
}
