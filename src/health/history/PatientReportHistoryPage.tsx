import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

class PatientReportHistoryPageModel extends PageModel<{ chooseMode?: boolean } | undefined, number> {}

function PatientReportHistoryPage({ model }: { model: PatientReportHistoryPageModel }) {
  return (
    <PageFrame title="历史记录" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule(PatientReportHistoryPageModel, PatientReportHistoryPage)
