import { asObject } from '../../../api'
import { any, Field, integer, looseInteger, looseText, type RecordOf, record, text } from '../../../api/read'
import { readableList } from '../../../api/readable'
import { LungTestRecord } from '../../../measure/breath'

/** A training as the lists get it. Its figures stay texts, in the units of the back end. */
export const TrainingReportRecord = record({
  id: integer,
  jzrid: looseInteger,
  user_id: looseInteger,
  account: looseText,
  train_type: integer,
  train_model: looseInteger,
  breathe_count: looseInteger,
  PkFlo: looseText,
  AvFlo: text,
  AvSIn: looseText,
  PkSIn: text,
  AvVol: text,
  ToVol: text,
  PkVol: looseText,
  FEV1: looseText,
  ToEne: text,
  AvPow: looseText,
  PkPow: looseText,
  version: looseInteger,
  deviceModel: looseText,
  deleted: looseInteger,
  pointArray: looseText,
  time: text,
  date: looseText,
  hash: looseText,
  difficultyLevel: integer,
  target_load: looseInteger,
  sn: looseText,
  isTakeDrug: looseInteger,
  FEF25: looseText,
  FEF50: text,
  FEF75: looseText,
  MMEF: looseText,
  PEF_Rate: looseText,
  FPKRate: looseText,
  refText: looseText,
  QC_result: looseInteger,
  qcText: looseText,
  isSign: looseInteger,
  PM2_5: looseInteger,
  group_key: text,
  delete_time: any,
  health_alarm: integer,
  row_number: looseInteger,
})
export type TrainingReportRecord = RecordOf<typeof TrainingReportRecord>

/** Lists show no curves, and unpacking them takes longer than all the rest. */
const testWithoutCurves = new Field<LungTestRecord>(
  (json) => LungTestRecord.fromJson({ ...asObject(json), pointArray: null }),
  LungTestRecord.toJson,
)

const day = <T>(report: Field<T>) =>
  record({
    date: text,
    /** The day as it's shown and asked for. */
    time: text,
    /** How many reports the day has; the lists of all days bring only the first ones. */
    num: integer,
    data: readableList(report).or([]),
  })

export const TrainingReportDay = day(TrainingReportRecord)
export const TestReportDay = day(testWithoutCurves)
