import { toNumber } from '../../../api/read'
import { type LungTestRecord, TrainModel } from '../../../measure/breath'
import type { TrainingReportRecord } from './reportRecords'

export interface ReportIndicator {
  readonly label: string
  readonly value: string
}

type Figure<Stored> = readonly [label: string, field: keyof Stored, decimals: number, factor?: number]

const ofTests: Record<number, Figure<LungTestRecord>> = {
  1: ['FVC(ml)', 'FVC', 0],
  2: ['MEP(cmH20)', 'MEP', 2],
  3: ['PEF(L/min)', 'PEF', 0],
  4: ['FEV1(ml)', 'FEV1', 0],
  5: ['FEV1/FVC', 'FEV1_FVC', 0],
}

/** "呼" stands for the direction of the training. */
const ofTrainings: Record<number, Figure<TrainingReportRecord>> = {
  1: ['最大呼气压', 'PkSIn', 0],
  2: ['平均呼气量', 'AvVol', 0, 1000],
  3: ['总呼气量', 'ToVol', 2],
  4: ['平均流量', 'AvFlo', 2, 60],
  5: ['热量消耗', 'ToEne', 2],
}

/** They come in the fields of a test. */
const ofTherapies: Record<number, Figure<LungTestRecord>> = {
  6: ['震动频率', 'FEF50', 2],
  7: ['正向压力', 'AvSIn', 2],
  8: ['震动幅度', 'AvVol', 2],
}

/** A figure of a report with its name: 1 to 5 of tests (category 1) and trainings, 6 to 8 of vibration therapies. */
export function pickReportIndicator(
  index: number,
  category: number,
  trainModel: number,
  test?: LungTestRecord | null,
  training?: TrainingReportRecord | null,
): ReportIndicator {
  const ofTest = ofTherapies[index] ?? (category === 1 ? ofTests[index] : undefined)
  if (ofTest) return indicator(ofTest, test)
  const ofTraining = ofTrainings[index]
  if (category === 1 || !ofTraining) return { label: '类型错误', value: '数值错误' }
  const { label, value } = indicator(ofTraining, training)
  return { label: trainModel === TrainModel.inhaleTraining ? label.replace('呼', '吸') : label, value }
}

function indicator<Stored>([label, field, decimals, factor = 1]: Figure<Stored>, report?: Stored | null) {
  const stored = report?.[field] ?? undefined
  // No flow at all was measured where the others would be 0.
  if (field === 'AvFlo' && (stored === undefined || stored === '--')) return { label, value: '' }
  const number = toNumber(stored ?? 0)
  return { label, value: number === undefined ? '--' : (number * factor).toFixed(decimals) }
}
