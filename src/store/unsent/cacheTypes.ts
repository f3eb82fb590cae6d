import type { ApiResult, JsonObject } from '../../api'
import {
  fetchAssessmentReport,
  postBreathRecordBody,
  postPlanExecutionData,
  saveMedicineBreathRecord,
} from '../breathRequests'

interface Delivery {
  send(body: JsonObject): Promise<ApiResult>
  /** Codes besides success by which the back end says that it needs nothing more of this result. */
  readonly settledBy: readonly number[]
}

const breathReport: Delivery = { send: postBreathRecordBody, settledBy: [413, 419] }
const inhalerTraining: Delivery = { send: saveMedicineBreathRecord, settledBy: [413, 419] }
const inhalerAssessment: Delivery = { send: requestAssessmentReport, settledBy: [413, 419] }
const planProgress: Delivery = { send: postPlanExecutionData, settledBy: [] }

/** The kinds of results that can be kept, in the order in which they are uploaded. */
export const cacheTypeTable = {
  CacheTypeTestIn: breathReport,
  CacheTypeTestOut: breathReport,
  CacheTypePCF: breathReport,
  // These two read alike: the first is the assessment, the second the training.
  CacheTypeMedicneTraining: inhalerAssessment,
  CacheTypeTrainingMedicne: inhalerTraining,
  CacheTypePlanTestIn: planProgress,
  CacheTypePlanTestOut: planProgress,
  CacheTypePlanTrain: planProgress,
  CacheTypePlanVibration: planProgress,
  CacheTypePlan: planProgress,
  CacheTypeTrain: breathReport,
  CacheTypeVibration: breathReport,
} satisfies Record<string, Delivery>

export type CacheType = keyof typeof cacheTypeTable

/** What must not wait on the phone when its person begins a new test, and when they begin a new training. */
export const testTypes: readonly CacheType[] = ['CacheTypeTestIn', 'CacheTypeTestOut', 'CacheTypePCF']
export const trainingTypes: readonly CacheType[] = [
  'CacheTypeTrain',
  'CacheTypeVibration',
  'CacheTypeTrainingMedicne',
]

const uploadOrder = Object.keys(cacheTypeTable)

export const uploadRank = (type: CacheType) => uploadOrder.indexOf(type)

function requestAssessmentReport({ jzrid, group_key }: JsonObject): Promise<ApiResult> {
  if (typeof jzrid !== 'number' || typeof group_key !== 'string')
    throw new TypeError('no assessment is named')
  return fetchAssessmentReport(jzrid, group_key)
}
