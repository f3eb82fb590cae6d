import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { CoughReportModel } from './CoughReportModel'
import { CoughReportView } from './CoughReportView'

class CoughReportPageModel extends PageModel<{ recordId?: number }> {
  readonly report = this.part(new CoughReportModel(this.args.recordId ?? 0))

  override start() {
    this.report.start()
  }
}

export default pageModule(CoughReportPageModel, ({ model }) => (
  <PageFrame title="咳嗽峰流速" onBack={() => model.back()} background="#f3f7fb">
    <CoughReportView model={model.report} />
  </PageFrame>
))
