import { apiGet, apiPost, recordOf } from '../../api'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { tellNewPrice } from '../../payment'
import { ensureLoggedIn, isLoggedIn } from '../../session/session'
import { userCenter } from '../../session/UserCenterModel'
import { whileLoading } from '../../ui/overlays/loading'
import type { Overlay } from '../../ui/overlays/overlay'
import { showToast } from '../../ui/overlays/toast'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { sendOrder } from '../checkout/sendOrder'
import { PointsCheckoutPage } from '../pages'
import { followExchange } from './followExchange'
import { isShipped, PointsGoods } from './PointsGoods'
import { pointsPrice } from './pointsPrice'
import { showBeanPaySheet } from './showBeanPaySheet'

/** Accounts of this kind get nothing for beans. */
const PRIVILEGED = 2

class Goods extends RecordViewModel<PointsGoods> {
  constructor(private readonly id: string) {
    super()
  }

  protected async loadData() {
    const reply = await apiGet('veridaza/productvirtual/details', { id: this.id }, { signal: this.signal })
    return recordOf(reply, PointsGoods)
  }
}

export class PointsGoodsDetailModel extends PageModel<{ id: string }> {
  readonly goods = this.part(new Goods(this.args.id))

  override start() {
    this.follow(userCenter)
    this.goods.load()
    userCenter.load()
  }

  /** The user may have spent some beans. */
  override uncovered() {
    userCenter.load()
  }

  get price() {
    return pointsPrice(this.goods.record!, userCenter.currentUser?.jifen ?? 0)
  }

  /** Nobody hears that before it's known how many beans they have. */
  get isOutOfReach() {
    return userCenter.currentUser !== undefined && !this.price.affordable
  }

  /** Who isn't logged in may well have the beans. */
  get mayExchange() {
    return !isLoggedIn() || this.price.affordable
  }

  exchange() {
    if (!ensureLoggedIn()) return
    const goods = this.goods.record!
    if (userCenter.currentUser?.shop_status === PRIVILEGED) return showToast('特权账号无法兑换')
    if (isShipped(goods)) openPage(PointsCheckoutPage, { id: goods.id ?? 0, isPrize: false })
    else showBeanPaySheet(this.goods, (sheet) => this.pay(sheet))
  }

  private pay(sheet: Overlay) {
    return this.once(async () => {
      const shown = this.price.price
      // A sale may have ended since the page was opened.
      if (!(await whileLoading(this.goods.refresh()))) return this.goods.showErrorToast()
      const { price } = this.price
      if (price !== shown) return tellNewPrice(`${price}呼吸豆`)
      const id = this.goods.record?.id ?? 0
      const body = { address_id: 0, product_id: id, count: 1 }
      const reply = await sendOrder([`points ${id}`], () =>
        apiPost('veridaza/ordervirtual/ordervirtualsubmit', body),
      )
      if (reply && !followExchange(reply, { from: sheet })) showToast(reply.errorMsg || '错误')
    })
  }
}
