export {
  fetchAssessmentReport,
  fetchBreathDetail,
  fetchLatestTraining,
  fetchTrainingReport,
  isUnwanted,
  postBreathRecordBody,
  postPlanExecutionData,
  postTrainingReport,
  saveMedicineBreathRecord,
} from './breathRequests'
export { openBreathDatabase } from './database/openBreathDatabase'
export { packCurves } from './packCurves'
export { findPeakFlow, minuteOf, type PeakFlowBody, postPeakFlow } from './peakFlows'
export { type CacheType, planTypes, testTypes, trainingTypes } from './unsent/cacheTypes'
export { whileClaimed, withhold } from './unsent/claims'
export { checkHaveCacheAndShowDialog, showSaveCacheTrainDataDialog } from './unsent/dialogs'
export { isNetworkReachable } from './unsent/isNetworkReachable'
export { taskDone, type UnsentResult, unsentResult, unsentResults } from './unsent/UnsentResults'
export { uploadAllCacheData } from './unsent/upload'
