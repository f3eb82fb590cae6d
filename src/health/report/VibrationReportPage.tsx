import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import type { VibrationReportArgs } from '../pages'

class VibrationReportPageModel extends PageModel<VibrationReportArgs> {}

function VibrationReportPage({ model }: { model: VibrationReportPageModel }) {
  return (
    <PageFrame title="振动正压通气报告" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule(VibrationReportPageModel, VibrationReportPage)
