import { CoughReportModel } from './CoughReportModel'
import { CoughReportView } from './CoughReportView'
import { reportPage } from './reportPage'

export default reportPage(
  '咳嗽峰流速',
  ({ recordId = 0 }: { recordId?: number }) => new CoughReportModel(recordId),
  CoughReportView,
)
