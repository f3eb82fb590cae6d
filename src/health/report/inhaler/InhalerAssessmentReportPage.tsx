import type { InhalerAssessmentReportArgs } from '../../pages'
import { reportPage } from '../reportPage'
import { InhalerAssessmentReportModel } from './InhalerAssessmentReportModel'
import { InhalerAssessmentReportView } from './InhalerAssessmentReportView'

export default reportPage(
  '吸入给药评估报告',
  (assessment: InhalerAssessmentReportArgs, leave) => new InhalerAssessmentReportModel(assessment, leave),
  InhalerAssessmentReportView,
)
