import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import type { BreathReportArgs } from '../pages'

class BreathReportPageModel extends PageModel<BreathReportArgs, number> {}

function BreathReportPage({ model }: { model: BreathReportPageModel }) {
  return (
    <PageFrame title="报告" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule(BreathReportPageModel, BreathReportPage)
