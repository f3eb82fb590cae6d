export {
  fetchAssessmentReport,
  fetchBreathDetail,
  fetchLatestTraining,
  fetchTrainingReport,
  isUnwanted,
  postBreathRecordBody,
  postTrainingReport,
  saveMedicineBreathRecord,
} from './breathRequests'
export { openBreathDatabase } from './database/openBreathDatabase'
export { packCurves } from './packCurves'
export { findPeakFlow, minuteOf, type PeakFlowBody, postPeakFlow } from './peakFlows'
export {
  fetchPrescribedDay,
  PlanExecutionUploadedEvent,
  sendPlanExecution,
  tasksOfDay,
} from './planExecutions'
export { type CacheType, planTypes, testTypes, trainingTypes } from './unsent/cacheTypes'
export { checkHaveCacheAndShowDialog } from './unsent/checkHaveCacheAndShowDialog'
export { whileClaimed, withhold } from './unsent/claims'
export { forgetCounted } from './unsent/forgetCounted'
export { isNetworkReachable } from './unsent/isNetworkReachable'
export { keptText, showSaveCacheTrainDataDialog } from './unsent/showSaveCacheTrainDataDialog'
export { keepOnPhone, taskDone, type UnsentResult, unsentResult, unsentResults } from './unsent/UnsentResults'
export { uploadAllCacheData } from './unsent/upload'
