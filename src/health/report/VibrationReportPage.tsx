import { measuredPersons } from '../../app/measuredPersons'
import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import type { VibrationReportArgs } from '../pages'
import { ReportPerson } from './fields'
import { VibrationReportModel } from './VibrationReportModel'
import { VibrationReportView } from './VibrationReportView'

class VibrationReportPageModel extends PageModel<VibrationReportArgs> {
  readonly person = ReportPerson.fromJson(this.args.person ?? measuredPersons.current ?? {})
  readonly report = this.part(new VibrationReportModel(this.args.recordId))

  override start() {
    this.report.load()
  }
}

function VibrationReportPage({ model }: { model: VibrationReportPageModel }) {
  return (
    <PageFrame
      title={`${model.person.name ?? '--'}：振动正压通气报告`}
      bar="band"
      onBack={() => model.back()}
    >
      <VibrationReportView model={model.report} person={model.person} />
    </PageFrame>
  )
}

export default pageModule(VibrationReportPageModel, VibrationReportPage)
