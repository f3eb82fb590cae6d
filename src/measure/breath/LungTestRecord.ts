import type { JsonObject } from '../../api'
import { decompressPointData } from '../../api/compressedText'
import {
  integer,
  list,
  looseInteger,
  looseText,
  number,
  numeric,
  object,
  record,
  text,
  textForm,
} from '../../api/read'
import type { CurveRecord } from './DeviceBreathResult'

/** The figures stay texts, in the units of the back end. */
const Figures = record({
  id: textForm.or('null'),
  jzrid: textForm.or('null'),
  user_id: textForm.or('null'),
  account: textForm.or('null'),
  FVC: text,
  PEF: text,
  tone_count: textForm.or('null'),
  MEP: text,
  FEV1: text.or('0'),
  FEV1_FVC: text,
  time: text,
  date: looseText,
  group_key: text,
  health_alarm: integer,
  row_number: looseInteger,
  PkSIn: text.or('0'),
  AvSIn: text.or('0'),
  PkVol: text.or('0'),
  ToVol: text.or('0'),
  AvVol: text.or('0'),
  FEF75: text.or('0'),
  FEF25: text.or('0'),
  FEF50: text.or('0'),
  level: text,
})

const Settings = record({
  difficultyLevel: integer.or(1),
  target_load: numeric.or(0),
  train_type: integer.or(1),
  breathe_count: integer.or(0),
  QC_result: integer,
})

const Version = record({ version: number.or(0) })
const Curves = record({ pointArray: text })
const CurveList = list(object)

export type LungTestRecord = ReturnType<typeof readLungTest>

/** A stored lung-function test as lists and reports get it. Settings and curves are read, but never written back. */
export const LungTestRecord = {
  fromJson: readLungTest,
  toJson: (test: LungTestRecord): JsonObject => Figures.toJson(test),
}

function readLungTest(json: unknown) {
  return { ...Figures.fromJson(json), ...Settings.fromJson(json), pointArray: readCurves(json) }
}

/** Records of the first version have no curves that could be read. */
function readCurves(json: unknown): CurveRecord[] | undefined {
  if (Version.fromJson(json).version <= 1) return undefined

  const { pointArray } = Curves.fromJson(json)
  if (pointArray === undefined) return []
  return CurveList.read(JSON.parse(decompressPointData(pointArray)), 'pointArray') as unknown as CurveRecord[]
}
