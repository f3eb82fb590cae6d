import { openPage } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { showToast } from '../../ui/overlays/toast'
import { UserHomePage } from '../pages'
import { changeFollow } from './changeFollow'
import { FocusListModel } from './FocusListModel'
import type { FollowRecord } from './FollowRecord'

export class FansFollowsModel extends PageModel<{ tab: number }> {
  readonly titles = ['我的粉丝', '我的关注']
  readonly lists = (['fans', 'follows'] as const).map((shown) => this.part(new FocusListModel(shown)))
  tab = this.args.tab

  override start() {
    for (const list of this.lists) list.initData()
  }

  show(tab: number) {
    this.tab = tab
    this.notify()
  }

  changeFollow(list: FocusListModel, row: FollowRecord) {
    const { nickname, isfocus } = row.focusUser
    const isFollowed = list.shows === 'follows' || isfocus !== 0
    if (isFollowed && list.shows === 'fans') return showToast('请至关注列表取关')
    return this.once(() => changeFollow(list.personIn(row), nickname, isFollowed))
  }

  async open(list: FocusListModel, row: FollowRecord) {
    await openPage(UserHomePage, { userId: list.personIn(row) })
    list.refresh(list.currentPage)
  }
}
