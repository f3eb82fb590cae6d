import type { ApiResult, JsonObject } from '../../api'
import {
  fetchAssessmentReport,
  isUnwanted,
  postBreathRecordBody,
  saveMedicineBreathRecord,
} from '../breathRequests'
import { postKeptPeakFlow } from '../peakFlows'
import { sendPlanExecution } from '../planExecutions'

interface Delivery {
  send(body: JsonObject, id: string): Promise<ApiResult>
  /** Whether the back end is done with it. */
  isTaken(reply: ApiResult): boolean
}

const isOver = (reply: ApiResult) => reply.ok || isUnwanted(reply)
const breathReport: Delivery = { send: postBreathRecordBody, isTaken: isOver }
const inhalerTraining: Delivery = { send: saveMedicineBreathRecord, isTaken: isOver }
const inhalerAssessment: Delivery = { send: requestAssessmentReport, isTaken: isOver }
const peakFlow: Delivery = { send: postKeptPeakFlow, isTaken: ({ ok }) => ok }
const planProgress: Delivery = { send: sendPlanExecution, isTaken: ({ ok }) => ok }

/** The kinds of results that can be kept, in the order in which they are uploaded. */
export const cacheTypeTable = {
  CacheTypeTestIn: breathReport,
  CacheTypeTestOut: breathReport,
  CacheTypePCF: breathReport,
  CacheTypePeakFlow: peakFlow,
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

/** What must not wait on the phone when its person begins a new test, a new training, or a task that was prescribed. */
export const testTypes: readonly CacheType[] = ['CacheTypeTestIn', 'CacheTypeTestOut', 'CacheTypePCF']
export const trainingTypes: readonly CacheType[] = [
  'CacheTypeTrain',
  'CacheTypeVibration',
  'CacheTypeTrainingMedicne',
]
export const planTypes: readonly CacheType[] = [
  'CacheTypePlanTestIn',
  'CacheTypePlanTestOut',
  'CacheTypePlanTrain',
  'CacheTypePlanVibration',
  'CacheTypePlan',
]

const uploadOrder = Object.keys(cacheTypeTable)

export const uploadRank = (type: CacheType) => uploadOrder.indexOf(type)

function requestAssessmentReport({ jzrid, group_key }: JsonObject): Promise<ApiResult> {
  if (typeof jzrid !== 'number' || typeof group_key !== 'string')
    throw new TypeError('no assessment is named')
  return fetchAssessmentReport(jzrid, group_key)
}
