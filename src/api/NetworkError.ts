import { lookupText } from '../platform/texts'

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

/** Each kind has a text by its own name, but for a failed connection. */
export const networkErrorMessage = (kind: NetworkErrorKind): string =>
  lookupText(kind === 'connectionError' ? 'wangluoqingqiucuowu' : kind)
