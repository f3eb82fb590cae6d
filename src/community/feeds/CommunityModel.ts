import { TabsModel } from '../../navigation/TabsModel'
import { isLoggedIn } from '../../session/session'
import { FeaturedFeedModel } from './FeaturedFeedModel'
import { FollowFeedModel } from './FollowFeedModel'

export class CommunityModel extends TabsModel<{ key?: number } | undefined> {
  readonly titles = ['精选', '关注']
  readonly featured = this.part(new FeaturedFeedModel())
  readonly follows = this.part(new FollowFeedModel())

  override start() {
    this.show(this.args?.key === 3 ? 1 : 0)
  }

  get lists() {
    return isLoggedIn() ? [this.featured, this.follows] : [this.featured]
  }
}
