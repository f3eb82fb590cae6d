import { type ApiResult, asObject, recordsOf } from '../../api'
import { looseInteger, type RecordOf, record, textForm, toInteger } from '../../api/read'
import { readableList } from '../../api/readable'

/** A peak flow of the day. */
export const PeakFlow = record({
  id: looseInteger.or(0),
  /** In L/min. */
  value: textForm.or(''),
  pef_color: textForm,
  /** Such as "8:15". */
  measurement_time: textForm.or(''),
  /** 0 if it was typed. */
  is_auto: looseInteger,
})
export type PeakFlow = RecordOf<typeof PeakFlow>

export const MedicationTime = record({ medicine_time: textForm.or('') })

/** What the day's peak flows come to, each with the name of its colour. */
export const DayIndices = record({
  /** Above 0 where the doctor has written another action plan. */
  alert_plan_id: looseInteger.or(0),
  pef_best: textForm,
  pef_best_color: textForm,
  pef_bad: textForm,
  pef_bad_color: textForm,
  pef_mutation_rate: textForm,
  pef_mutation_rate_color: textForm,
  pef_expect: textForm,
})
export type DayIndices = RecordOf<typeof DayIndices>

const Symptom = record({
  id: looseInteger.or(0),
  name: textForm.or(''),
  /** 0 if the patient hasn't got it. */
  select: looseInteger.or(0),
  symptomtype: looseInteger,
})
export type Symptom = RecordOf<typeof Symptom>

const SymptomGroup = record({
  name: textForm.or(''),
  symptomtype: looseInteger,
  symptomtype_join: readableList(Symptom).or([]),
})

/** All symptoms that can be marked, and whether anything was said of the day. */
export const readSymptoms = (answer: ApiResult) => ({
  groups: recordsOf(answer, SymptomGroup),
  isRecorded: toInteger(asObject(answer.data)?.is_record) !== 0,
})

export const ManagingDoctor = record({
  /** The picture's whole address. */
  thumb: textForm,
  nickname: textForm.or('医生名字'),
  rank: textForm.or('职称'),
  hospital: textForm.or('医院'),
  department: textForm.or('科室'),
})

/** Questionnaires that wait to be filled in. */
export const FollowUp = record({
  count: looseInteger.or(0),
  /** In Unix seconds. */
  time: looseInteger.or(0),
})

/** A lesson on asthma. */
export const EducationItem = record({
  cover_img: textForm.or(''),
  title: textForm.or(''),
  url: textForm.or(''),
  fulltext: textForm.or(''),
})
export type EducationItem = RecordOf<typeof EducationItem>
