import { any, integer, list, number, type RecordOf, record, text } from '../../../api/read'

/**
 * What the back end made of the inhalations it got. Everything a record needs is read strictly, whether it's shown or not:
 * figures without their limits, or of another inhaler, would mislead.
 */

/** An inhaler with the limits by which an inhalation through it is judged. Ranges are two numbers with "," between them. */
export const InhalerDeviceRecord = record({
  id: integer.required(),
  create_time: text.required(),
  name: text.required(),
  type: integer.required(),
  target_load: integer.required(),
  targetLoadLevel: integer.from('target_load_level').required(),
  /** Of the peak flow, in L/min. */
  pefRange: text.from('pef_range').required(),
  /** Of the mean effective flow, in L/min. */
  aeifRange: text.from('aeif_range').required(),
  oif_rate: integer.required(),
  /** Times are in seconds. */
  insptMin: integer.from('inspt_min').required(),
  insptMax: integer.from('inspt_max').required(),
  bhtMin: integer.from('bht_min').required(),
  bhtMax: integer.from('bht_max').required(),
  /** The latest press after the inhalation has begun; 0 where nothing is pressed. */
  hmct: integer.required(),
})
export type InhalerDeviceRecord = RecordOf<typeof InhalerDeviceRecord>

const InhaleSummary = record({
  /** The peak, in L/min. */
  inhaleFlow: number.from('inhale_flow').required(),
  vol_rate: number.required(),
  bht_rate: number.required(),
  /** How late the inhaler was pressed, in seconds; see `NOT_PRESSED`. */
  tsln: number.required(),
  /** In litres. */
  toVol: number.from('ToVol').required(),
  disease_type: integer.required(),
  long: text,
  lat: text,
})

/** Seconds, as texts. */
const InhaleProfile = record({
  medicineBht: text.from('medicine_bht').required(),
  medicineEit: text.from('medicine_eit').required(),
})

const MedicationBreathWave = record({
  id: integer.required(),
  jzrid: integer.required(),
  user_id: integer.required(),
  train_model: integer.required(),
  breathe_count: integer.required(),
  PkVol: text.required(),
  version: integer.required(),
  time: integer.required(),
  date: text.required(),
  pointArray: text.required(),
})

/** One inhalation of an assessment. */
export const MedicationBreathRecord = record({
  id: integer.required(),
  user_id: integer.required(),
  jzrid: integer.required(),
  breath_id: integer.required(),
  medicine_id: integer.required(),
  pef_pifr: integer.required(),
  pef_eit: integer.required(),
  pef_bht: integer.required(),
  score: integer.required(),
  pkVol: text,
  create_time: text.required(),
  update_time: text.required(),
  delete_time: text,
  data: InhaleSummary.required(),
  type: integer.required(),
  group_key: text.required(),
  pifr_avg: text.required(),
  /** The effective volume in litres, as text. */
  eivAvg: text.from('eiv_avg').required(),
  apparatusId: integer.from('apparatus_id').required(),
  /** 1: this inhalation counts for its inhaler. */
  evaluationResult: integer.from('evaluation_result').required(),
  /** The back end's verdict. */
  result: text.required(),
  profile: InhaleProfile.required(),
  breath: MedicationBreathWave.required(),
  setting: any,
  apparatus: InhalerDeviceRecord.required(),
})
export type MedicationBreathRecord = RecordOf<typeof MedicationBreathRecord>

/** One inhaler in the report of an assessment. */
export const AssessmentReportItem = record({
  /** Flows are in L/min, volumes in litres, times in seconds. */
  inhaleFlow: number.from('inhale_flow').required(),
  toVol: number.from('ToVol').required(),
  eivAvg: number.from('eiv_avg').required(),
  vol_rate: number.required(),
  inhaleTime: number.from('inhale_time').required(),
  medicineEit: number.from('medicine_eit').required(),
  /** The share of the time in which the flow was effective, in percent. */
  bhtRate: number.from('bht_rate').required(),
  pifr_avg: number.required(),
  medicineBht: integer.from('medicine_bht').required(),
  tsln: number.required(),
  apparatus: InhalerDeviceRecord.required(),
  assessmentAdvice: text.from('assessment_advice').required(),
})
export type AssessmentReportItem = RecordOf<typeof AssessmentReportItem>

export const AssessmentReport = record({
  name: text.required(),
  createTime: text.from('create_time').required(),
  age: integer.required(),
  /** 1 is male. */
  sex: integer.required(),
  /** In cm. */
  height: integer.required(),
  /** In kg. */
  weight: integer.required(),
  comparison: list(AssessmentReportItem).required(),
})
export type AssessmentReport = RecordOf<typeof AssessmentReport>
