import type { NetworkError } from './NetworkError'

/** A failure worth knowing about, without anything secret in it. */
export interface CaughtErrorReport {
  message: string
  detail: string
  data: { path: string; param: unknown; 'Request-Id': string }
}

/** What the app does about things that any request may meet. The app sets them once, at start-up. */
export interface ApiReactions {
  /** The page on top while a request is sent; the reactions below get it back. */
  currentPage(): unknown
  /** 401: the session is over. */
  sessionRefused(page: unknown): void
  /** 405 */
  accountFrozen(page: unknown): void
  /** 410: the page's content can't be shown. */
  contentBlocked(page: unknown, message: string): void
  networkFailed(error: NetworkError): void
  report(report: CaughtErrorReport): void
}

const ignore = () => {}

export const reactions: ApiReactions = {
  currentPage: ignore,
  sessionRefused: ignore,
  accountFrozen: ignore,
  contentBlocked: ignore,
  networkFailed: ignore,
  report: ignore,
}

export function setApiReactions(mine: ApiReactions) {
  Object.assign(reactions, mine)
}
