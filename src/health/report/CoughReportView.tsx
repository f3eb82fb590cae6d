import { ChartView, CoughAbilityGauge } from '../../ui/chart'
import { FigureTable } from '../../ui/controls/FigureTable'
import { bestCough, type CoughReportModel } from './CoughReportModel'
import styles from './CoughReportView.module.css'
import { Facts, LoadedReport, personFacts, ReportCard } from './ReportCards'

export function CoughReportView({ model }: { model: CoughReportModel }) {
  return (
    <LoadedReport model={model}>
      {(report) => {
        const { time, PCF_data: flows = {} } = report.report_info ?? {}
        return (
          <>
            <ReportCard>
              <Facts
                facts={[
                  ...personFacts(report.person_info ?? {}),
                  { label: '评估时间', value: time, wide: true },
                ]}
              />
            </ReportCard>
            <ReportCard title="PCF（L/min）指标">
              <FigureTable
                head={[]}
                rows={[
                  { cells: ['最佳值', bestCough(report)] },
                  { cells: ['实测值1', flows.act1 ?? '--'] },
                  { cells: ['实测值2', flows.act2 ?? '--'] },
                  { cells: ['实测值3', flows.act3 ?? '--'] },
                ]}
              />
            </ReportCard>
            <ReportCard>
              <ChartView chart={report.chart} label="咳嗽峰流速" className={styles.chart} />
              <CoughAbilityGauge value={Number(flows.best) || 0} />
            </ReportCard>
          </>
        )
      }}
    </LoadedReport>
  )
}
