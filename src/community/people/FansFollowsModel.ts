import { TabsModel } from '../../navigation/TabsModel'
import { showToast } from '../../ui/overlays/toast'
import { toggleFollowIfSure } from '../content/actions'
import { FocusListModel } from './FocusListModel'
import type { FollowRecord } from './FollowRecord'

export class FansFollowsModel extends TabsModel<{ tab: number }> {
  readonly titles = ['我的粉丝', '我的关注']
  readonly lists = (['fans', 'follows'] as const).map((shown) => this.part(new FocusListModel(shown)))
  override tab = this.args.tab

  /** On somebody's page the user can do more than follow them. */
  override uncovered() {
    this.renewLists()
  }

  toggleFollow(list: FocusListModel, row: FollowRecord) {
    const { nickname, isfocus } = row.focusUser
    const isFollowed = list.shows === 'follows' || isfocus !== 0
    if (isFollowed && list.shows === 'fans') return showToast('请至关注列表取关')
    return this.once(() => toggleFollowIfSure(list.personIn(row), isFollowed, nickname))
  }
}
