import { any, list, looseNumber, numeric, type RecordOf, record, text, textForm } from '../../../api/read'

/**
 * What the back end made of the inhalations it got. Everything a record needs is read strictly, whether it's shown or not:
 * figures without their limits, or of another inhaler, would mislead.
 * Only whether a number comes as such or as a text is left to the back end, which does either for the same inhaler.
 */

/** An inhaler with the limits by which an inhalation through it is judged. Ranges are two numbers with "," between them. */
export const InhalerDeviceRecord = record({
  id: numeric.required(),
  create_time: text.required(),
  name: text.required(),
  type: numeric.required(),
  target_load: numeric.required(),
  targetLoadLevel: textForm.from('target_load_level').required(),
  /** Of the peak flow, in L/min. */
  pefRange: text.from('pef_range').required(),
  /** Of the mean effective flow, in L/min. */
  aeifRange: text.from('aeif_range').required(),
  oif_rate: numeric.required(),
  /** Times are in seconds. */
  insptMin: numeric.from('inspt_min').required(),
  insptMax: numeric.from('inspt_max').required(),
  bhtMin: numeric.from('bht_min').required(),
  bhtMax: numeric.from('bht_max').required(),
  /** The latest press after the inhalation has begun; 0 where nothing is pressed. */
  hmct: numeric.required(),
})
export type InhalerDeviceRecord = RecordOf<typeof InhalerDeviceRecord>

const InhaleSummary = record({
  /** The peak, in L/min. */
  inhaleFlow: numeric.from('inhale_flow').required(),
  vol_rate: numeric.required(),
  bht_rate: numeric.required(),
  /** How late the inhaler was pressed, in seconds; see `NOT_PRESSED`. */
  tsln: numeric.required(),
  /** In litres. */
  toVol: numeric.from('ToVol').required(),
  disease_type: numeric.required(),
  long: textForm,
  lat: textForm,
})

/** Seconds, as texts. */
const InhaleProfile = record({
  medicineBht: textForm.from('medicine_bht').required(),
  medicineEit: textForm.from('medicine_eit').required(),
})

const MedicationBreathWave = record({
  id: numeric.required(),
  jzrid: numeric.required(),
  user_id: numeric.required(),
  train_model: numeric.required(),
  breathe_count: numeric.required(),
  PkVol: textForm.required(),
  version: numeric.required(),
  time: numeric.required(),
  date: text.required(),
  pointArray: text.required(),
})

/** One inhalation of an assessment. */
export const MedicationBreathRecord = record({
  id: numeric.required(),
  user_id: numeric.required(),
  jzrid: numeric.required(),
  breath_id: numeric.required(),
  medicine_id: numeric.required(),
  pef_pifr: numeric.required(),
  pef_eit: numeric.required(),
  pef_bht: numeric.required(),
  score: numeric.required(),
  pkVol: textForm,
  create_time: text.required(),
  update_time: text.required(),
  delete_time: text,
  data: InhaleSummary.required(),
  type: numeric.required(),
  group_key: textForm.required(),
  pifr_avg: textForm.required(),
  /** The effective volume in litres, as text. */
  eivAvg: textForm.from('eiv_avg').required(),
  apparatusId: numeric.from('apparatus_id').required(),
  /** 1: this inhalation counts for its inhaler. */
  evaluationResult: numeric.from('evaluation_result').required(),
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
  inhaleFlow: numeric.from('inhale_flow').required(),
  toVol: numeric.from('ToVol').required(),
  eivAvg: numeric.from('eiv_avg').required(),
  vol_rate: numeric.required(),
  inhaleTime: numeric.from('inhale_time').required(),
  medicineEit: numeric.from('medicine_eit').required(),
  /** The share of the time in which the flow was effective, in percent. */
  bhtRate: numeric.from('bht_rate').required(),
  pifr_avg: numeric.required(),
  medicineBht: numeric.from('medicine_bht').required(),
  tsln: numeric.required(),
  apparatus: InhalerDeviceRecord.required(),
  assessmentAdvice: text.from('assessment_advice').required(),
})
export type AssessmentReportItem = RecordOf<typeof AssessmentReportItem>

export const AssessmentReport = record({
  name: text.required(),
  createTime: text.from('create_time').required(),
  // Who was measured without a height or a weight has a report all the same.
  age: looseNumber,
  /** 1 is male. */
  sex: numeric.required(),
  /** In cm. */
  height: looseNumber,
  /** In kg. */
  weight: looseNumber,
  comparison: list(AssessmentReportItem).required(),
})
export type AssessmentReport = RecordOf<typeof AssessmentReport>
