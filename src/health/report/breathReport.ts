import { asObject } from '../../api'
import { looseNumber, type RecordOf, record, textForm } from '../../api/read'
import {
  type BreathWaveProcessor,
  bodyOf,
  DeviceBreathResult,
  isInhaled,
  isLungTest,
  isTraining,
  measuredTexts,
  possibleParamGs,
  predictedTexts,
  readBreathRecord,
  rebuildTrials,
  summarizeBreathResult,
  TrainModel,
} from '../../measure/breath'
import type { ReportPerson } from './ReportPerson'

/** What a training is compared with, in the units of its own figures. */
const Bests = record({
  /** The breaths of the training itself. */
  breathe_count: textForm,
  PkSIn_max: looseNumber,
  AvVol_max: looseNumber,
  ToVol_max: looseNumber,
  AvFlo_max: looseNumber,
})

/** A test or a training, breath by breath. */
export interface BreathReport {
  readonly person: ReportPerson
  readonly result: DeviceBreathResult
  readonly breaths: readonly BreathWaveProcessor[]
  readonly bests: RecordOf<typeof Bests>
}

/** From the answers of the back end: the record, the person's bests, and who was measured. */
export function readBreathReport(
  data: unknown,
  bests: unknown,
  person: ReportPerson,
): BreathReport | undefined {
  const json = asObject(data)
  if (!json) return undefined
  const result = readBreathRecord(json)
  return {
    person,
    result,
    breaths: breathsOf(result),
    bests: Bests.fromJson(asObject(bests) ?? {}),
  }
}

/** The breaths as the trainer saw them: of the pressures it may have hidden, the one that explains the peak. */
function breathsOf(result: DeviceBreathResult): BreathWaveProcessor[] {
  const { train_model, PkSIn } = result
  const [usual, freer] = possibleParamGs(isInhaled(train_model)).map((paramG) => {
    const rebuilt = new DeviceBreathResult({ train_model, trials: rebuildTrials(result, paramG) })
    summarizeBreathResult(rebuilt)
    return { trials: rebuilt.trials, mismatch: Math.abs(rebuilt.PkSIn - PkSIn) }
  })
  return freer!.mismatch < usual!.mismatch ? freer!.trials : usual!.trials
}

const kinds: Record<number, string> = {
  [TrainModel.inhaleTest]: '吸气检测',
  [TrainModel.exhaleTest]: '呼气检测',
  [TrainModel.inhaleTraining]: '吸气训练',
  [TrainModel.exhaleTraining]: '呼气训练',
  [TrainModel.maximalVentilation]: '最大分钟通气测试(MVV)',
  7: '慢通气功能测试(MV)',
  8: '吸气肌力测试报告',
  9: '呼气肌力测试报告',
  [TrainModel.coughPeakFlow]: '支气管激发试验',
}

/** What was measured. */
export const kindOf = ({ result }: BreathReport) => kinds[result.train_model] ?? '未知类型'

const isExhaled = (trainModel: number) =>
  trainModel === TrainModel.exhaleTest || trainModel === TrainModel.exhaleTraining

export const verbOf = ({ result }: BreathReport) => (isExhaled(result.train_model) ? '呼气' : '吸气')

export function reportTitle(trainModel: number): string {
  if (!isLungTest(trainModel) && !isTraining(trainModel)) return '报告'
  return `${isExhaled(trainModel) ? '呼气' : '吸气'}${isLungTest(trainModel) ? '测试' : '训练'}报告`
}

interface Indicator {
  readonly label: string
  readonly unit?: string
  readonly measured: string
  /** What to compare it with: what is predicted for the person, or their best training. */
  readonly reference: string
}

/** What was measured in all breaths together, ready to show. Only tests and trainings have such figures. */
export function indicatorsOf(report: BreathReport): Indicator[] {
  const { train_model } = report.result
  if (isLungTest(train_model)) return testIndicators(report)
  return isTraining(train_model) ? trainingIndicators(report) : []
}

type TestFigure = keyof ReturnType<typeof predictedTexts> & keyof ReturnType<typeof measuredTexts>

const inhaleTestFigures: readonly (readonly [TestFigure | 'BMI', unit?: string])[] = [
  ['FVC', 'ml'],
  ['MIP', 'cmH2O'],
  ['PIF', 'L/min'],
  ['BMI'],
  ['Vc/Weight'],
]
const exhaleTestFigures: typeof inhaleTestFigures = [
  ['FVC', 'ml'],
  ['MEP', 'cmH2O'],
  ['PEF', 'L/min'],
  ['FEV1', 'ml'],
  ['FEV1/FVC'],
  ['BMI'],
  ['Vc/Weight'],
]

function testIndicators({ result, person }: BreathReport): Indicator[] {
  const measured = measuredTexts(result, { height: Number(person.height), weight: Number(person.weight) })
  const body = wholeBodyOf(person)
  const predicted: Partial<typeof measured> = { ...(body && predictedTexts(body)), BMI: '18.5~23.9' }
  const figures = isInhaled(result.train_model) ? inhaleTestFigures : exhaleTestFigures
  return figures.map(([figure, unit]) => ({
    label: figure === 'Vc/Weight' ? '肺活量体重指数' : figure,
    unit,
    measured: measured[figure],
    reference: predicted[figure] ?? '--',
  }))
}

/** A report also compares what depends on the weight. */
function wholeBodyOf(person: ReportPerson) {
  const body = bodyOf(person)
  return body?.weight ? body : undefined
}

/** Whether enough is known of the person to compare them with healthy people. */
export const isPredictable = ({ person }: BreathReport) => wholeBodyOf(person) !== undefined

function trainingIndicators(report: BreathReport): Indicator[] {
  const { result, bests } = report
  const verb = verbOf(report)
  return [
    { label: `最大${verb}压`, unit: 'cmH2O', ...compared(result.PkSIn, bests.PkSIn_max, 0) },
    { label: `平均${verb}量`, unit: 'ml', ...compared(result.AvVol, bests.AvVol_max, 0, 1000) },
    { label: `总${verb}量`, unit: 'L', ...compared(result.ToVol, bests.ToVol_max, 2) },
    { label: '平均流量', unit: 'L/min', ...compared(result.AvFlo, bests.AvFlo_max, 2, 60) },
  ]
}

function compared(measured: number, best: number | undefined, decimals: number, factor = 1) {
  const text = (value: number | undefined) =>
    value === undefined ? '--' : (value * factor).toFixed(decimals)
  return { measured: text(measured), reference: text(best) }
}

/** One row for each breath; those with a cough or a pause are marked. */
export function breathRows({ breaths, result: { tones } }: BreathReport) {
  return breaths.map((breath, at) => ({
    pressure: breath.peakPressure.toFixed(0),
    volume: (breath.volume * 1000).toFixed(0),
    flow: (breath.peakFlow * 60).toFixed(2),
    isAbnormal: tones.length === breaths.length && tones[at]! > 0,
  }))
}
