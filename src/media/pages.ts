import { definePage } from '../app/navigation/Page'

export interface GeneralWebArgs {
  url: string
  title: string
  /** Leaves the title bar empty. */
  hideTitle?: boolean
  noTitleBar?: boolean
  /** What the page's command to buy does. */
  onPurchase?: () => void
}

/** A web page of the back end, which may send commands to the app. */
export const GeneralWebPage = definePage<GeneralWebArgs>(
  'GeneralWebPage',
  () => import('./web/GeneralWebPage'),
)

/** A clause of the back end: 1 legal notice, 2 privacy, 3 user agreement… */
export const ClausePage = definePage<{ title: string; clauseId: number; content?: string }>(
  'ClausePage',
  () => import('./web/ClausePage'),
)
