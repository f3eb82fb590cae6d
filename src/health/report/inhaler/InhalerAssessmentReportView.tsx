import { type AssessmentReport, assessmentRows, FigureName } from '../../../measure/inhaler'
import { FigureTable } from '../../../ui/controls/FigureTable'
import { Facts, LoadedReport, personFacts, ReportCard } from '../ReportCards'
import type { InhalerAssessmentReportModel } from './InhalerAssessmentReportModel'
import styles from './InhalerAssessmentReportView.module.css'

export function InhalerAssessmentReportView({ model }: { model: InhalerAssessmentReportModel }) {
  return (
    <LoadedReport model={model}>
      {(report) => (
        <>
          <ReportCard>
            <Facts
              facts={[...personFacts(report), { label: '评估时间', value: report.createTime, wide: true }]}
            />
          </ReportCard>
          {report.comparison.length > 0 && (
            <>
              <ReportCard title="测量值">
                <Figures report={report} />
              </ReportCard>
              <ReportCard title="评估意见">
                <ol className={styles.advice}>
                  {report.comparison.map(({ assessmentAdvice }, at) => (
                    <li key={at}>{assessmentAdvice}</li>
                  ))}
                </ol>
              </ReportCard>
            </>
          )}
        </>
      )}
    </LoadedReport>
  )
}

/** What was measured with each inhaler, and beside it what the inhaler asks for. */
function Figures({ report: { comparison } }: { report: AssessmentReport }) {
  const inhalers = comparison.map(assessmentRows)
  return (
    <FigureTable
      pairs={comparison.map(({ apparatus }) => apparatus.name)}
      head={['指标', ...comparison.flatMap(() => ['BEST', '参考范围'])]}
      rows={inhalers[0]!.map(([label], row) => ({
        cells: [
          <FigureName key={label}>{label}</FigureName>,
          ...inhalers.flatMap((rows) => rows[row]!.slice(1)),
        ],
      }))}
    />
  )
}
