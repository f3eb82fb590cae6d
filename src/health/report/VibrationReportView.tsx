import { bodyMassIndex, VIBRATION_SAMPLE_SECONDS } from '../../measure/breath'
import { ChartView } from '../../ui/chart'
import { FigureTable } from '../../ui/controls/FigureTable'
import { phrases } from '../../ui/phrases'
import { EmptyView } from '../../ui/states/StateViews'
import { Disclaimer, type Fact, Facts, LoadedReport, personFacts, ReportCard, WithUnit } from './ReportCards'
import type { ReportPerson } from './ReportPerson'
import type { VibrationReport, VibrationReportModel } from './VibrationReportModel'
import styles from './VibrationReportView.module.css'

export function VibrationReportView({ model }: { model: VibrationReportModel }) {
  const { person } = model
  return (
    <LoadedReport model={model}>
      {(report) => (
        <>
          <ReportCard>
            <Facts facts={[...personFacts(person), ...therapyFacts(report, person)]} />
            <p className={styles.done}>{phrases(`本次训练共完成了${breathsOf(report)}口气`)}</p>
          </ReportCard>
          <ReportCard>
            {report.chart ? (
              <>
                <p className={styles.caption}>
                  波形时间：
                  <span>
                    {seconds(report.waveStart)}s ~ {seconds(report.waveEnd)}s
                  </span>
                </p>
                <ChartView chart={report.chart} label="压力波形" className={styles.chart} />
              </>
            ) : (
              <EmptyView message="没有压力波形的数据" onRefresh={() => model.load()} />
            )}
          </ReportCard>
          <ReportCard>
            <FigureTable
              measured={0}
              head={['参数', '最小值', '平均值', '最大值']}
              rows={figureRows(report)}
            />
          </ReportCard>
          <Disclaimer />
        </>
      )}
    </LoadedReport>
  )
}

const seconds = (samples: number) => (samples * VIBRATION_SAMPLE_SECONDS).toFixed(2)

/** Older records don't say how many breaths they hold. */
const breathsOf = ({ therapy: { tone_count } }: VibrationReport) => (tone_count === 'null' ? 1 : tone_count)

function therapyFacts(report: VibrationReport, { height, weight }: ReportPerson): Fact[] {
  const { difficultyLevel, train_type, target_load, breathe_count, time } = report.therapy
  return [
    { label: 'BMI', value: bodyMassIndex(Number(height), Number(weight)) },
    { label: '阻力级别', value: `${difficultyLevel}档` },
    { label: '振动模式', value: train_type === 1 ? '自动' : '手动' },
    { label: '振动频率', value: target_load, unit: 'HZ' },
    { label: '呼吸次数', value: breathsOf(report) },
    { label: '振动总时间', value: seconds(breathe_count), unit: '秒', wide: true },
    { label: '训练时间', value: time, wide: true },
  ]
}

function figureRows({ therapy }: VibrationReport) {
  const row = (label: string, unit: string, ...figures: string[]) => ({
    cells: [
      <WithUnit key={label} unit={unit}>
        {label}
      </WithUnit>,
      ...figures.map((figure) => (Number.isNaN(Number(figure)) ? '--' : Number(figure).toFixed(2))),
    ],
  })
  return [
    row('振动频率', 'HZ', therapy.FEF25, therapy.FEF50, therapy.FEF75),
    row('正向压力', 'cmH2O', therapy.FEV1, therapy.AvSIn, therapy.PkSIn),
    row('振动幅度', 'cmH2O', therapy.ToVol, therapy.AvVol, therapy.PkVol),
  ]
}
