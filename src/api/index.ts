export {
  ApiResult,
  apiFailureResponse,
  LOCAL_FAILURE,
  recordOf,
  recordsOf,
  responseDataList,
} from './ApiResult'
export { asObject, type JsonObject, parseObject } from './json'
export { apiDelete, apiGet, apiPost, apiPut, makeRequestId, requestHeaders } from './request'
export { readToken } from './session'
