export {
  ApiResult,
  apiFailureResponse,
  LOCAL_FAILURE,
  recordOf,
  recordsOf,
  responseDataList,
} from './ApiResult'
export { backEndMoment } from './backEndClock'
export { asObject, type JsonObject, objectsIn, parseObject } from './json'
export { apiDelete, apiGet, apiPost, apiPut, makeRequestId, requestHeaders } from './request'
export { isOfTry, type LostTry, SureSender } from './SureSender'
export { arrivedBefore, sendCounted } from './sendCounted'
export { readToken } from './session'
