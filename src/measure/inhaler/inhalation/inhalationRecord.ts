import {
  buildCurveRecords,
  checkBreathQuality,
  DeviceBreathResult,
  type Litres,
  SAMPLE_SECONDS,
  summarizeBreathResult,
  TrainModel,
} from '../../breath'
import type { InhalerDevice } from '../InhalerDevice'
import type { Inhalation } from './Inhalation'

/** Keys are the back end's. What a breath without a sample or a volume would divide by zero is 0. */
export function inhalationRates({ eit, eiv, volume, samples }: Measured) {
  const seconds = samples / Math.round(1 / SAMPLE_SECONDS)
  return {
    medicine_plrf_avg: share(volume, seconds / 60),
    vol_rate: share(eiv, volume) * 100,
    bht_rate: share(eit, seconds) * 100,
    inhale_time: seconds,
  }
}

interface Measured {
  /** In seconds. */
  readonly eit: number
  readonly eiv: Litres
  readonly volume: Litres
  readonly samples: number
}

const share = (part: number, whole: number) => (whole === 0 ? 0 : part / whole)

interface InhalationContext {
  readonly device: InhalerDevice
  readonly patientId: number
  /** The trainer's. */
  readonly deviceName: string
  /** Ties all inhalations of one assessment or training together. */
  readonly groupKey: string
}

/** The kinds of inhalations, as the back end numbers them. Only an assessment has the curve graded, as an inhale test. */
const kinds = {
  assessment: { trainModel: TrainModel.inhalerAssessment, type: 3, curve: TrainModel.inhaleTest },
  training: { trainModel: TrainModel.inhalerTraining, type: 4, curve: TrainModel.inhaleTraining },
}

type Measurement = Pick<Inhalation, 'breath' | 'figures' | 'samples' | 'held' | 'delay'>

/** What the back end gets of a measured inhalation. Its curve is still plain: see `packCurves`. */
export function inhalationRecord(
  inhalation: Measurement,
  kind: keyof typeof kinds,
  { device, patientId, deviceName, groupKey }: InhalationContext,
) {
  const { trainModel, type, curve } = kinds[kind]
  const { breath, figures, samples } = inhalation
  const result = new DeviceBreathResult({ train_model: curve, trials: breath ? [breath] : [] })
  if (breath) checkBreathQuality(breath, curve)
  summarizeBreathResult(result)
  const { eit, eiv } = figures
  const rates = inhalationRates({ eit, eiv, volume: result.ToVol, samples })

  return {
    jzrid: patientId,
    PkVol: eiv,
    train_model: trainModel,
    source: 16,
    medicine_plrf_avg: rates.medicine_plrf_avg,
    version: 8,
    deviceModel: deviceName.slice(0, 2),
    pointArray: buildCurveRecords(result),
    hash: result.hash,
    sn: deviceName,
    medicine_eit: eit,
    medicine_eit_min: figures.lowRunLongest,
    medicine_eit_max: figures.highRunLongest,
    medicine_bht: inhalation.held,
    apparatus_id: device.id,
    type,
    inhale_flow: result.PkFlo * 60,
    vol_rate: rates.vol_rate,
    bht_rate: rates.bht_rate,
    group_key: groupKey,
    tsln: inhalation.delay,
    ToVol: result.ToVol,
    inhale_time: rates.inhale_time,
    time: Math.floor(Date.now() / 1000),
  }
}
