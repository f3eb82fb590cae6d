import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { patients } from '../../session/patients'
import { useModel } from '../../ui/useModel'
import type { VibrationReportArgs } from '../pages'
import { VibrationReportModel } from './VibrationReportModel'
import { VibrationReportView } from './VibrationReportView'

class VibrationReportPageModel extends PageModel<VibrationReportArgs> {
  readonly report = this.part(
    new VibrationReportModel(this.args.recordId, this.args.person ?? patients.current),
  )

  override start() {
    this.report.load()
  }
}

function VibrationReportPage({ model }: { model: VibrationReportPageModel }) {
  const { person } = useModel(model.report)
  return (
    <PageFrame title={`${person.name ?? '--'}：振动正压通气报告`} bar="band" onBack={() => model.back()}>
      <VibrationReportView model={model.report} />
    </PageFrame>
  )
}

export default pageModule(VibrationReportPageModel, VibrationReportPage)
