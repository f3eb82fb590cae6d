export {
  ApiResult,
  apiFailureResponse,
  asObject,
  type JsonObject,
  LOCAL_FAILURE,
  responseDataList,
} from './ApiResult'
export { apiDelete, apiGet, apiPost, apiPut, makeRequestId, requestHeaders } from './request'
export { readToken } from './session'
