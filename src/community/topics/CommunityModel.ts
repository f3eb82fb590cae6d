/*
 * Holds the feeds behind the tabs 精选 and 关注 and lets the chosen one know that it has come into
 * view.
 */
import { PageModel } from '../../app/navigation/Page'
import { isLoggedIn } from '../../app/session'
import { FeaturedFeedModel } from './FeaturedFeedModel'
import { FollowFeedModel } from './FollowFeedModel'

export class CommunityModel extends PageModel<{ key?: number } | undefined> {
  readonly titles = ['精选', '关注']
  readonly featured = this.part(new FeaturedFeedModel())
  readonly follows = this.part(new FollowFeedModel())
  tab = 0

  override start() {
    // A key of 3 opens 关注; another key, or no arguments, opens 精选.
    this.show(this.args?.key === 3 ? 1 : 0)
  }

  /**
   * The tab changes for a user who isn't logged in as well, but the follow feed isn't called on
   * then.
   */
  show(tab: number) {
    this.tab = tab
    this.notify()
    if (tab === 0) this.featured.comeIntoView()
    else if (isLoggedIn()) this.follows.comeIntoView()
  }
}
