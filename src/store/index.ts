export {
  fetchAssessmentReport,
  fetchBreathDetail,
  fetchLatestTraining,
  fetchTrainingReport,
  isUnwanted,
  postBreathRecordBody,
  postPeakFlow,
  postPlanExecutionData,
  postTrainingReport,
  saveMedicineBreathRecord,
} from './breathRequests'
export { openBreathDatabase } from './database/openBreathDatabase'
export { packCurves } from './packCurves'
export { type CacheType, planTypes, testTypes, trainingTypes } from './unsent/cacheTypes'
export { whileClaimed, withhold } from './unsent/claims'
export { checkHaveCacheAndShowDialog, showSaveCacheTrainDataDialog } from './unsent/dialogs'
export { isNetworkReachable } from './unsent/isNetworkReachable'
export { taskDone, type UnsentResult, unsentResult, unsentResults } from './unsent/UnsentResults'
export { uploadAllCacheData } from './unsent/upload'
