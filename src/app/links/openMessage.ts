import { fireEvent } from '../../ui/events'
import { ChangeTabBarToHomePageEvent } from '../events'
import { makeWay } from '../navigation/navigator'
import { isLoggedIn } from '../session'
import { clearCounter } from '../unreadMessages'
import type { Subject } from './messageTarget'
import { navigateToPageWithShareType, type OpeningOptions } from './navigateToPageWithShareType'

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
