import { openPage, popToFirstRoute } from '../../navigation/navigator'
import { ChangeTabBarToHomePageEvent, HomeTab } from '../../session/events'
import { fireEvent } from '../../ui/events'
import { type AdviserServiceEntryArgs, AdviserServiceTabsPage } from '../pages'
import type { TribeServiceItem } from '../tribes/TribeServiceItem'
import { PurchaseModel } from './PurchaseModel'
import { descriptionAddress, fetchServiceItems } from './serviceItems'

export class AdviserServiceEntryModel extends PurchaseModel<AdviserServiceEntryArgs> {
  readonly url = descriptionAddress(this.args.kind)
  private items: readonly TribeServiceItem[] = []
  protected readonly seller = { tribeId: this.args.tribeId, name: this.args.adviserName }

  override start() {
    this.load()
  }

  async load() {
    const { tribeId, kind } = this.args
    const loaded = await this.busyWhile(async () => {
      this.items = await fetchServiceItems(tribeId, kind, this.signal)
    })
    if (loaded && this.items.length === 0) this.setEmpty()
    this.showRefusalToast()
  }

  showOffers() {
    const [first] = this.items
    if (first) this.choose(this.items, first)
  }

  /** This adviser has nothing to sell, so the pages that led here are of no more use. */
  searchOthers() {
    popToFirstRoute()
    fireEvent(new ChangeTabBarToHomePageEvent(HomeTab.mine))
    openPage(AdviserServiceTabsPage)
  }
}
