import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { TestReportModel } from './TestReportModel'
import { TestReportView } from './TestReportView'

class TestReportPageModel extends PageModel<{ groupKey: string }> {
  readonly report = this.part(new TestReportModel(this.args.groupKey))

  override start() {
    this.report.start()
  }
}

export default pageModule(TestReportPageModel, ({ model }) => (
  <PageFrame title="测试报告" onBack={() => model.back()} background="#f3f7fb">
    <TestReportView model={model.report} />
  </PageFrame>
))
