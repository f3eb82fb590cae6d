import { asObject } from '../../../api'
import { any, Field, integer, type RecordOf, record, text } from '../../../api/read'
import { readableList } from '../../../api/readable'
import { LungTestRecord } from '../../../measure/breath'

/** A training as the lists get it. Its figures stay texts, in the units of the back end. */
export const TrainingReportRecord = record({
  id: integer,
  jzrid: integer,
  user_id: integer,
  account: text,
  train_type: integer,
  train_model: integer,
  breathe_count: integer,
  PkFlo: text,
  AvFlo: text,
  AvSIn: text,
  PkSIn: text,
  AvVol: text,
  ToVol: text,
  PkVol: text,
  FEV1: text,
  ToEne: text,
  AvPow: text,
  PkPow: text,
  version: integer,
  deviceModel: text,
  deleted: integer,
  pointArray: text,
  time: text,
  date: text,
  hash: text,
  difficultyLevel: integer,
  target_load: integer,
  sn: text,
  isTakeDrug: integer,
  FEF25: text,
  FEF50: text,
  FEF75: text,
  MMEF: text,
  PEF_Rate: text,
  FPKRate: text,
  refText: text,
  QC_result: integer,
  qcText: text,
  isSign: integer,
  PM2_5: integer,
  group_key: text,
  delete_time: any,
  health_alarm: integer,
  row_number: integer,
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
