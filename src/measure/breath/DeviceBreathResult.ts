import type { BreathWaveProcessor } from './BreathWaveProcessor'
import { TrainModel } from './codes'
import type { CmH2O, Joules, Litres, LitresPerSecond, Watts } from './units'

/** One breath of a stored curve. */
export interface CurveRecord {
  timeStart: number
  targetLoad: number
  qc?: number
  zero?: number
  /** Flow in L/s and pressure in cmH2O, 20 ms apart. */
  points: [flow: LitresPerSecond, pressure: CmH2O][]
}

type Measured = Partial<Omit<DeviceBreathResult, 'toMap'>>

/**
 * One session on the trainer: a test, a training or a therapy. The fields are named as the back end names
 * them; what some of them hold depends on `train_model` (see `summarizeBreathResult`).
 */
export class DeviceBreathResult {
  id = 0
  status = 1
  /** The id of the person measured. */
  account = ''
  train_type = 1
  train_model: number = TrainModel.inhaleTest
  breathe_count = 0
  PkFlo: LitresPerSecond = 0
  AvFlo: LitresPerSecond = 0
  /** The mean peak flow from the third breath on. */
  AvOpFlo: LitresPerSecond = 0
  AvSIn: CmH2O = 0
  PkSIn: CmH2O = 0
  AvVol: Litres = 0
  ToVol: Litres = 0
  PkVol: Litres = 0
  FEV1: Litres = 0
  ToEne: Joules = 0
  AvPow: Watts = 0
  PkPow: Watts = 0
  version = 10
  deviceModel = 'WB'
  deleted = 0
  /** The curves of a record that was read back, or that never were breaths. Otherwise a new one has its `trials`. */
  pointArray: CurveRecord[] | null = null
  /** Unix seconds. */
  time = 0
  /** The day as the number yyMMdd. */
  date = 0
  hash = ''
  difficultyLevel = 1
  target_load = 3
  /** The trainer's name. */
  sn = ''
  drugFlag = 0
  FEF25: LitresPerSecond = 0
  FEF50: LitresPerSecond = 0
  FEF75: LitresPerSecond = 0
  MMEF: LitresPerSecond = 0
  PEF_Rate = 0
  FPKRate = 0
  refText = ''
  /** The quality word of a test; see `composeQcWord`. */
  QC_result = 0
  qcText = ''
  isSign = 0
  /** µg/m³; −1 where there is no reading. */
  PM2_5 = -1
  group_key: string | null = null
  /** One number a breath; above 0 it had a cough or a pause. */
  tones: number[] = []
  trials: BreathWaveProcessor[] = []

  constructor(measured: Measured = {}) {
    Object.assign(this, measured)
  }

  /** The record as it's sent to the back end. */
  toMap() {
    return {
      account: this.account,
      train_type: this.train_type,
      train_model: this.train_model,
      breathe_count: this.breathe_count,
      PkFlo: rounded(this.PkFlo),
      AvFlo: rounded(this.breathe_count < 3 ? this.AvFlo : this.AvOpFlo),
      AvOpFlo: rounded(this.AvOpFlo),
      AvSIn: rounded(this.AvSIn),
      PkSIn: rounded(this.PkSIn),
      AvVol: rounded(this.AvVol),
      ToVol: rounded(this.ToVol),
      PkVol: rounded(this.PkVol),
      FEV1: rounded(this.FEV1),
      ToEne: rounded(this.ToEne),
      AvPow: rounded(this.AvPow),
      PkPow: rounded(this.PkPow),
      version: this.version,
      deviceModel: this.deviceModel,
      deleted: this.deleted,
      pointArray: this.pointArray,
      time: this.time,
      date: this.date,
      hash: this.hash,
      difficultyLevel: this.difficultyLevel,
      target_load: this.target_load,
      sn: this.sn,
      drugFlag: this.drugFlag,
      FEF25: rounded(this.FEF25),
      FEF50: rounded(this.FEF50),
      FEF75: rounded(this.FEF75),
      MMEF: rounded(this.MMEF),
      PEF_Rate: this.PEF_Rate,
      FPKRate: this.FPKRate,
      refText: this.refText,
      QC_result: this.QC_result,
      qcText: this.qcText,
      abnormal_pointArray: null,
      isSign: this.isSign,
      PM2_5: this.PM2_5,
      status: this.status,
      group_key: this.group_key,
      tones: this.tones,
      trainTime: null,
    }
  }
}

const rounded = (value: number) => Number(value.toFixed(3))
