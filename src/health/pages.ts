import { definePage } from '../app/navigation/Page'

/** The latest reports of the person measured; the home shell has them in a tab of its own. */
export const MyReportsPage = definePage('MyReportsPage', () => import('./report/MyReportsPage'))

/** The lung-function test whose two halves share this group key. */
export const TestReportPage = definePage<{ groupKey: string }>(
  'TestReportPage',
  () => import('./report/TestReportPage'),
)

/** One cough test; without an id the latest of the person measured. */
export const CoughPeakFlowReportPage = definePage<{ recordId?: number }>(
  'CoughPeakFlowReportPage',
  () => import('./report/CoughReportPage'),
)
