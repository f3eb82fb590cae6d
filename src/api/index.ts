export {
  ApiResult,
  apiFailureResponse,
  LOCAL_FAILURE,
  responseDataList,
} from './ApiResult'
export { asObject, type JsonObject } from './json'
export { apiDelete, apiGet, apiPost, apiPut, makeRequestId, requestHeaders } from './request'
export { readToken } from './session'
