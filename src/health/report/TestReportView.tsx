import { CircleAlert } from 'lucide-react'
import { FigureTable } from '../../ui/controls/FigureTable'
import { Facts, LoadedReport, personFacts, ReportCard } from './ReportCards'
import { strengthRows, type TestReportModel } from './TestReportModel'
import styles from './TestReportView.module.css'

export function TestReportView({ model }: { model: TestReportModel }) {
  return (
    <LoadedReport model={model}>
      {(report) => (
        <>
          <ReportCard>
            <Facts
              facts={[
                ...personFacts(report.person),
                { label: 'BMI', value: report.tested.bmi },
                { label: '预计值', value: '默认' },
                { label: '测试时间', value: report.tested.date, wide: true },
              ]}
            />
          </ReportCard>
          <ReportCard title="所有指标">
            <FigureTable
              measured={2}
              head={['参数', '单位', '实测值', '预计值', '占预计值%']}
              rows={strengthRows(report).map((row) => ({
                cells: [
                  row.field,
                  row.unit,
                  row.isAbnormal ? (
                    <span key="measured" className={styles.abnormal}>
                      {row.measured}
                      <CircleAlert size={18} role="img" aria-label="异常" />
                    </span>
                  ) : (
                    row.measured
                  ),
                  row.predicted,
                  row.percent,
                ],
              }))}
            />
          </ReportCard>
        </>
      )}
    </LoadedReport>
  )
}
