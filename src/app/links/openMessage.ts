import { makeWay } from '../../navigation/navigator'
import { ChangeTabBarToHomePageEvent } from '../../session/events'
import { isLoggedIn } from '../../session/session'
import { clearCounter } from '../../session/unreadMessages'
import { fireEvent } from '../../ui/events'
import type { Subject } from './messageMeanings'
import { navigateToPageWithShareType } from './navigateToPageWithShareType'
import type { OpeningOptions } from './targets'

/** Opens what a message is about, and counts it no longer. */
export function openMessage({ target, tab, counter }: Subject, options?: OpeningOptions) {
  if (counter !== undefined && isLoggedIn()) clearCounter(counter)
  if (!target) return
  if (tab !== undefined) {
    makeWay()
    fireEvent(new ChangeTabBarToHomePageEvent(tab))
  }
  navigateToPageWithShareType(target, options)
}
