import { apiGet, asObject } from '../../api'
import { looseNumber, type RecordOf, record, textForm } from '../../api/read'
import {
  type BreathWaveProcessor,
  type DeviceBreathResult,
  possibleParamGs,
  readBreathRecord,
  rebuildTrials,
  TrainModel,
} from '../../measure/breath'
import { ReportPerson, recordOrNone } from './fields'
import { ReportModel } from './ReportModel'

/** What the back end adds to the training itself. The bests are in the units of the training's own figures. */
const Additions = record({
  person: recordOrNone(ReportPerson).from('wenzhenRecord').or({}),
  breathe_count: textForm,
  PkSIn_max: looseNumber,
  AvVol_max: looseNumber,
  ToVol_max: looseNumber,
  AvFlo_max: looseNumber,
})

export interface TrainingReport extends RecordOf<typeof Additions> {
  readonly training: DeviceBreathResult
  readonly isInhale: boolean
  readonly breaths: readonly BreathWaveProcessor[]
}

/** The latest training of the person measured, breath by breath. */
export class TrainingReportModel extends ReportModel<TrainingReport> {
  protected request(personId: number) {
    return apiGet('breath/report/latest-train-report', { jzrid: personId }, { signal: this.signal })
  }

  protected read = readTraining
}

/** Answers nothing for a training without breaths. */
export function readTraining(data: unknown): TrainingReport | undefined {
  const json = asObject(data) ?? {}
  const training = readBreathRecord(json)
  const isInhale = training.train_model === TrainModel.inhaleTraining
  const breaths = breathsOf(training, isInhale)
  return breaths.length ? { ...Additions.fromJson(json), training, isInhale, breaths } : undefined
}

/** The breaths as the trainer saw them: of the pressures it may have hidden, the one that explains the peak. */
function breathsOf(training: DeviceBreathResult, isInhale: boolean): BreathWaveProcessor[] {
  const [usual, freer] = possibleParamGs(isInhale).map((paramG) => rebuildTrials(training, paramG))
  const mismatch = (breaths: BreathWaveProcessor[]) =>
    Math.abs(Math.max(...breaths.map((breath) => breath.peakPressure)) - training.PkSIn)
  return mismatch(freer!) < mismatch(usual!) ? freer! : usual!
}

/** The table of what was measured and the person's best, ready to show. */
export function trainingRows({ training, isInhale, ...best }: TrainingReport) {
  const verb = isInhale ? '吸气' : '呼气'
  return [
    { label: `最大${verb}压`, unit: 'cmH2O', ...shown(training.PkSIn, best.PkSIn_max, 0) },
    { label: `平均${verb}量`, unit: 'ml', ...shown(training.AvVol, best.AvVol_max, 0, 1000) },
    { label: `总${verb}量`, unit: 'L', ...shown(training.ToVol, best.ToVol_max, 2) },
    { label: '平均流量', unit: 'L/min', ...shown(training.AvFlo, best.AvFlo_max, 2, 60) },
  ]
}

function shown(measured: number, best: number | undefined, decimals: number, factor = 1) {
  const text = (value: number | undefined) =>
    value === undefined ? '--' : (value * factor).toFixed(decimals)
  return { measured: text(measured), best: text(best) }
}

/** One row for each breath; those with a cough or a pause are marked. */
export function breathRows({ breaths, training: { tones } }: TrainingReport) {
  return breaths.map((breath, at) => ({
    pressure: breath.peakPressure.toFixed(0),
    volume: (breath.volume * 1000).toFixed(0),
    flow: (breath.peakFlow * 60).toFixed(2),
    isAbnormal: tones.length === breaths.length && tones[at]! > 0,
  }))
}
