import { apiGet, recordsOf } from '../../api'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { ChoiceList } from '../../ui/pickers/ChoiceList'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { ExpressCompany } from './ExpressCompany'

/** The back end knows fewer. */
const ALL = 200

class Companies extends RecordViewModel<readonly ExpressCompany[]> {
  protected async loadData() {
    const query = { page: 1, per_page: ALL }
    const reply = await apiGet('veridaza/tuihuan/getexpresscompany', query, { signal: this.signal })
    const companies = recordsOf(reply, ExpressCompany)
    return companies.length ? companies : undefined
  }
}

class ExpressCompanyPickerModel extends PageModel<void, ExpressCompany> {
  readonly companies = this.part(new Companies())

  override start() {
    this.companies.load()
  }
}

const ExpressCompanyPickerPage = ({ model }: { model: ExpressCompanyPickerModel }) => (
  <PageFrame title="选择快递公司" onBack={() => model.back()} background="#fff">
    <ViewStateBody model={model.companies} onRetry={() => model.companies.load()}>
      {() => <ChoiceList choices={model.companies.record!} onChoose={model.close} />}
    </ViewStateBody>
  </PageFrame>
)

export default pageModule(ExpressCompanyPickerModel, ExpressCompanyPickerPage)
