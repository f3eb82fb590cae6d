import { isLungTest } from '../../measure/breath'
import { localTime } from '../../platform/dates'
import { lookupText } from '../../platform/texts'
import { breakable } from '../../ui/breakable'
import { FigureTable } from '../../ui/controls/FigureTable'
import type { RecordViewModel } from '../../ui/states/RecordViewModel'
import { EmptyView } from '../../ui/states/StateViews'
import styles from './BreathReportView.module.css'
import { type BreathReport, breathRows, indicatorsOf, isPredictable, kindOf, verbOf } from './breathReport'
import { Disclaimer, type Fact, Facts, LoadedReport, personFacts, ReportCard, WithUnit } from './ReportCards'

/** A test or a training, breath by breath. */
export function BreathReportView({ model }: { model: RecordViewModel<BreathReport> }) {
  return (
    <LoadedReport model={model}>
      {(report) => (
        <>
          <ReportCard>
            <Facts facts={[...personFacts(report.person, lookupText), ...sessionFacts(report)]} />
          </ReportCard>
          <ReportCard title="所有指标">
            <Indicators report={report} />
          </ReportCard>
          <ReportCard title="单口气训练指标">
            {report.breaths.length ? (
              <SingleBreaths report={report} />
            ) : (
              <EmptyView message="没有每口气的数据" onRefresh={() => model.load()} />
            )}
          </ReportCard>
          <Disclaimer />
        </>
      )}
    </LoadedReport>
  )
}

function sessionFacts(report: BreathReport): Fact[] {
  const { result, bests } = report
  const time = {
    label: lookupText('trainTime'),
    value: localTime(new Date(result.time * 1000)),
    wide: true,
  }
  if (isLungTest(result.train_model)) return [{ label: '类型', value: kindOf(report) }, time]

  const isManual = result.train_type === 2
  return [
    { label: lookupText('trainType'), value: kindOf(report) },
    { label: lookupText('trainNum'), value: bests.breathe_count ?? result.breathe_count },
    { label: lookupText('trainModel'), value: isManual ? '手动' : '自动' },
    isManual
      ? { label: lookupText('trainImpedance'), value: result.difficultyLevel }
      : { label: lookupText('traindifficulty'), value: `${result.difficultyLevel}星` },
    time,
  ]
}

function Indicators({ report }: { report: BreathReport }) {
  const indicators = indicatorsOf(report)
  if (!indicators.length) return <p>未知报告类型</p>
  const isTest = isLungTest(report.result.train_model)
  return (
    <>
      <FigureTable
        head={[lookupText('parameter'), lookupText('shicezhi'), isTest ? '预计值' : lookupText('historyPer')]}
        rows={indicators.map(({ label, unit, measured, reference }) => ({
          cells: [
            <WithUnit key={label} unit={unit}>
              {breakable(label, signs)}
            </WithUnit>,
            measured,
            breakable(reference, signs),
          ],
        }))}
      />
      {isTest && !isPredictable(report) && (
        <p className={styles.note}>使用人的年龄、身高或体重不全，无法算出预计值</p>
      )}
    </>
  )
}

/** Where texts are large, "18.5~23.9" and "FEV1/FVC" run on in the next line. */
const signs = /(?<=[~/])/

function SingleBreaths({ report }: { report: BreathReport }) {
  const verb = verbOf(report)
  return (
    <>
      <p className={styles.warning}>*报告中若有红色指标则表示：训练过程中出现咳嗽或停顿，这口气存在异常</p>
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
    </>
  )
}
