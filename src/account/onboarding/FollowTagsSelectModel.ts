import { responseDataList } from '../../api'
import { userCenter } from '../../session/UserCenterModel'
import { showToast } from '../../ui/overlays/toast'
import { AccountViewModel } from '../AccountViewModel'
import { openHome } from '../completeLogin'
import { fetchFollowTags } from '../requests'

const MOST = 3

/** Lets a new user choose areas of interest. The back end has no place for them, so they aren't sent. */
export class FollowTagsSelectModel extends AccountViewModel {
  areas: readonly { name: string }[] = []
  selected: readonly { name: string }[] = []

  override async start() {
    const result = await fetchFollowTags(this.signal)
    if (!result.ok) return
    this.areas = responseDataList(result).map(({ name }) => ({ name: String(name ?? '你的名字？') }))
    this.notify()
  }

  toggle(area: { name: string }) {
    if (this.selected.includes(area)) this.selected = this.selected.filter((other) => other !== area)
    else if (this.selected.length === MOST) return showToast('最多选择3个领域')
    else this.selected = [...this.selected, area]
    this.notify()
  }

  skip() {
    openHome()
  }

  enter() {
    this.submit(async () => {
      await userCenter.refreshUserInfo()
      this.signal.throwIfAborted()
      openHome()
    })
  }
}
