import { type Fields, wholeNumber } from './fields'

/** The envelope of every answer. Code 1 is success. */
export interface Reply {
  code: number
  message: string
  data?: unknown
  /** A few answers carry more beside "data". */
  [more: string]: unknown
}

export const ok = (data?: unknown, message = '操作成功'): Reply => ({ code: 1, message, data })

export const fail = (message: string, code = 0): Reply => ({ code, message })

/**
 * One page of a list, by the request's "page" and "pagecount". The items go out as "data" and as "list",
 * because the app reads some lists in one place and some in the other.
 */
export function paged(items: readonly unknown[], request: Fields, more: Fields = {}): Reply {
  const page = wholeNumber(request.page, 1)
  const size = wholeNumber(request.pagecount ?? request.per_page, 10)
  const data = items.slice((page - 1) * size, page * size)
  return ok({
    total: items.length,
    per_page: size,
    current_page: page,
    last_page: Math.max(1, Math.ceil(items.length / size)),
    data,
    list: data,
    ...more,
  })
}
