export {
  ApiResult,
  apiFailureResponse,
  LOCAL_FAILURE,
  recordOf,
  recordsOf,
  responseDataList,
} from './ApiResult'
export { asObject, type JsonObject } from './json'
export { apiDelete, apiGet, apiPost, apiPut, makeRequestId, requestHeaders } from './request'
export { readToken } from './session'
