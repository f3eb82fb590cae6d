import { isChineseLocale, lookupText } from '../platform/texts'

export type NetworkErrorKind = 'receiveTimeout' | 'badResponse' | 'cancelled' | 'connectionError'

/** What `fetch` lets us tell apart. */
export class NetworkError extends Error {
  constructor(
    readonly kind: NetworkErrorKind,
    message: string,
    /** The status line of a bad response. */
    readonly statusText = '',
  ) {
    super(message)
  }
}

const texts: Partial<Record<NetworkErrorKind, [zh: string, en: string]>> = {
  badResponse: ['服务器响应错误', 'Server response error'],
  receiveTimeout: ['服务器响应连接超时', 'Server response timeout'],
  cancelled: ['请求已被用户取消', 'Request cancelled by user'],
}

export function networkErrorMessage(kind: NetworkErrorKind): string {
  const text = texts[kind]
  if (!text) return lookupText('wangluoqingqiucuowu')
  return isChineseLocale() ? text[0] : text[1]
}
