import { localTime } from '../../platform/localTime'
import { lookupText } from '../../ui/texts'
import { type Fact, Facts, FigureTable, personFacts, ReportBody, ReportCard, WithUnit } from './ReportCards'
import {
  breathRows,
  type TrainingReport,
  type TrainingReportModel,
  trainingRows,
} from './TrainingReportModel'
import styles from './TrainingReportView.module.css'

export function TrainingReportView({ model }: { model: TrainingReportModel }) {
  return (
    <ReportBody model={model}>
      {(report) => (
        <>
          <ReportCard>
            <Facts facts={[...personFacts(report.person, lookupText), ...trainingFacts(report)]} />
          </ReportCard>
          <ReportCard>
            <FigureTable
              head={[lookupText('parameter'), lookupText('shicezhi'), lookupText('historyPer')]}
              rows={trainingRows(report).map(({ label, unit, measured, best }) => ({
                cells: [
                  <WithUnit key={label} unit={unit}>
                    {label}
                  </WithUnit>,
                  measured,
                  best,
                ],
              }))}
            />
          </ReportCard>
          <SingleBreaths report={report} />
          <ReportCard>
            <p className={styles.disclaimer}>
              {lookupText('mianzeshengming')}:{lookupText('mianzeshengmingDetail')}
            </p>
          </ReportCard>
        </>
      )}
    </ReportBody>
  )
}

function trainingFacts({ training, isInhale, breathe_count }: TrainingReport): Fact[] {
  const isManual = training.train_type === 2
  return [
    { label: lookupText('trainType'), value: isInhale ? '吸气训练' : '呼气训练' },
    { label: lookupText('trainNum'), value: breathe_count },
    { label: lookupText('trainModel'), value: isManual ? '手动' : '自动' },
    isManual
      ? { label: lookupText('trainImpedance'), value: training.difficultyLevel }
      : { label: lookupText('traindifficulty'), value: `${training.difficultyLevel}星` },
    { label: lookupText('trainTime'), value: localTime(new Date(training.time * 1000)), wide: true },
  ]
}

function SingleBreaths({ report }: { report: TrainingReport }) {
  const verb = report.isInhale ? '吸气' : '呼气'
  return (
    <ReportCard title="单口气训练指标">
      <p className={styles.note}>*报告中若有红色指标则表示：训练过程中出现咳嗽或停顿，这口气存在异常</p>
      <FigureTable
        measured={0}
        head={[
          '',
          <WithUnit key="pressure" unit="cmH2O">{`最大${verb}压`}</WithUnit>,
          <WithUnit key="volume" unit="ml">{`总${verb}量`}</WithUnit>,
          <WithUnit key="flow" unit="L/min">
            最大流量
          </WithUnit>,
        ]}
        rows={breathRows(report).map(({ pressure, volume, flow, isAbnormal }, at) => ({
          cells: [at + 1, pressure, volume, flow],
          isAbnormal,
        }))}
      />
    </ReportCard>
  )
}
