import { apiGet, recordsOf } from '../../api'
import { MessageCentrePage } from '../../navigation/appPages'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { ensureLoggedIn } from '../../session/session'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { CartPage, type ShopHomeArgs } from '../pages'
import { showBrowsingReward } from '../showBrowsingReward'
import { ShopProduct } from './ShopProduct'

class ShopProductList extends PagedListModel<ShopProduct> {
  constructor(private readonly isJump: number) {
    super()
  }

  protected async loadPage(page: number) {
    const query = { page, is_jump: this.isJump, task: 1 }
    const reply = await apiGet('veridaza/product/list', query, { signal: this.signal })
    showBrowsingReward(reply, '浏览商城')
    return recordsOf(reply, ShopProduct)
  }
}

export class ShopHomeModel extends PageModel<ShopHomeArgs> {
  readonly products = this.part(new ShopProductList(this.args.isJump))

  override start() {
    this.products.initData()
  }

  openMessages() {
    if (ensureLoggedIn()) openPage(MessageCentrePage)
  }

  openCart() {
    if (ensureLoggedIn()) openPage(CartPage)
  }
}
