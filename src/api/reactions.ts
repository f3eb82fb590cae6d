import type { NetworkError } from './NetworkError'

/** A failure worth knowing about, without anything secret in it. */
export interface CaughtErrorReport {
  message: string
  detail: string
  data: object
}

/** A page as far as a request knows it. */
export interface AskingPage {
  /** Closes it, unless the user has begun something there. */
  giveWay(): void
}

/** What the app does about things that any request may meet. The app sets them once, at start-up. */
interface ApiReactions {
  /** The page on top while a request is sent; the reactions below get it back. */
  currentPage(): AskingPage | undefined
  /** 401: the session is over. */
  sessionRefused(page?: AskingPage): void
  /** 405 */
  accountFrozen(page?: AskingPage): void
  /** 410: the page's content can't be shown. */
  contentBlocked(message: string, page?: AskingPage): void
  networkFailed(error: NetworkError): void
  report(report: CaughtErrorReport): void
}

const ignore = () => undefined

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
