import { UserError } from '../platform/UserError'
import { asObject, isNothing, type JsonObject, objectsIn } from './json'
import type { NetworkErrorKind } from './NetworkError'
import { readable } from './readable'

/** The code of a failure that the app met by itself: no network, or an unreadable answer. */
export const LOCAL_FAILURE = -2

interface Paging {
  total: unknown
  per_page: unknown
  current_page: unknown
  last_page: unknown
}

/** What every request answers, whether the back end or the app itself found a fault. */
export class ApiResult {
  /** None when the back end gave none, which counts as success. */
  readonly code?: number
  readonly errorMsg?: string
  readonly data: unknown
  readonly page: Paging

  constructor(
    /** The whole answer. */
    readonly res: JsonObject,
    /** Why nothing came back, when the network was at fault. */
    readonly networkError?: NetworkErrorKind,
  ) {
    const code = String(res.code)
    if (/^[+-]?\d+$/.test(code)) this.code = Number(code)
    const message = res.message ?? undefined
    if (message !== undefined && typeof message !== 'string') throw new TypeError('"message" is not a text')
    this.errorMsg = message
    this.data = res.data ?? undefined
    const paging = asObject(this.data)
    const pagingField = (key: string) => (paging ? paging[key] : '')
    this.page = {
      total: pagingField('total'),
      per_page: pagingField('per_page'),
      current_page: pagingField('current_page'),
      last_page: pagingField('last_page'),
    }
  }

  get ok(): boolean {
    return this.code === 1 || this.code === undefined
  }

  /** The network is at fault, not the back end. */
  get isOffline(): boolean {
    return this.networkError === 'receiveTimeout' || this.networkError === 'connectionError'
  }

  /** What the user is told of a refusal, even where the back end gives no reason. */
  get refusal(): string {
    return this.errorMsg || new UserError().message
  }

  get isEmpty(): boolean {
    return isNothing(this.data)
  }

  /** The data of a success; a failure is thrown with the text meant for the user, or with this one where there is none. */
  orThrow(otherwise?: string): unknown {
    if (this.ok) return this.data
    throw new UserError(this.errorMsg || otherwise, this.isOffline)
  }
}

/**
 * The records of a reply that holds a list, as far as they can be read: "data" itself, or its "data" or "list". A failure is
 * thrown, and so is what's neither a list nor nothing.
 */
export function recordsOf<T>(result: ApiResult, { fromJson }: { fromJson: (json: JsonObject) => T }): T[] {
  const data = result.orThrow()
  const holder = asObject(data)
  const list = holder ? (holder.data ?? holder.list) : data
  if (isNothing(list)) return []
  if (!Array.isArray(list)) throw new TypeError('the reply holds no list')
  return readable(list, (element) => {
    const json = asObject(element)
    if (!json) throw new TypeError('the list holds no records')
    return fromJson(json)
  })
}

/** The record of a reply that is about one. A failure is thrown, and so is a reply that holds nothing. */
export function recordOf<T>(result: ApiResult, { fromJson }: { fromJson: (json: unknown) => T }): T {
  const data = result.orThrow()
  if (result.isEmpty) throw new UserError()
  return fromJson(data)
}

export function apiFailureResponse(
  message = '数据返回错误，请重试！',
  networkError?: NetworkErrorKind,
): ApiResult {
  return new ApiResult({ code: LOCAL_FAILURE, message }, networkError)
}

/** The objects of a reply whose list stands in "data", or in "data" → "data". Anything else has none. */
export function responseDataList(result: ApiResult): JsonObject[] {
  const list = Array.isArray(result.data) ? result.data : asObject(result.data)?.data
  return objectsIn(list)
}
