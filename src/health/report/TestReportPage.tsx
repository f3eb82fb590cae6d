import { reportPage } from './reportPage'
import { TestReportModel } from './TestReportModel'
import { TestReportView } from './TestReportView'

export default reportPage(
  '测试报告',
  ({ groupKey }: { groupKey: string }) => new TestReportModel(groupKey),
  TestReportView,
)
