import { apiGet, apiPost, asObject, recordOf } from '../../api'
import { toInteger } from '../../api/read'
import { openPage } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { fetchUserInfo, userCenter } from '../../app/UserCenterModel'
import type { Overlay } from '../../ui/overlays/overlay'
import { showToast } from '../../ui/overlays/toast'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { OrderSender } from '../checkout/OrderSender'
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
  /** None until it's known. */
  private balance = userCenter.currentUser?.jifen
  private readonly sender = new OrderSender()

  override start() {
    this.goods.load()
    this.loadBalance()
  }

  /** The user may have spent some. */
  override uncovered() {
    this.loadBalance()
  }

  private async loadBalance() {
    const { ok, data } = await fetchUserInfo(this.signal)
    if (ok) this.balance = toInteger(asObject(data)?.jifen)
    this.balance ??= 0
    this.notify()
  }

  get price() {
    return pointsPrice(this.goods.record!, this.balance ?? 0)
  }

  get isOutOfReach() {
    return this.balance !== undefined && !this.price.affordable
  }

  exchange() {
    const goods = this.goods.record!
    if (userCenter.currentUser?.shop_status === PRIVILEGED) return showToast('特权账号无法兑换')
    if (isShipped(goods)) openPage(PointsCheckoutPage, { id: goods.id ?? 0, isPrize: false })
    else showBeanPaySheet(this.price.price, (sheet) => this.pay(sheet))
  }

  private pay(sheet: Overlay) {
    return this.once(async () => {
      const body = { address_id: 0, product_id: this.goods.record?.id ?? 0, count: 1 }
      const reply = await this.sender.send(() => apiPost('veridaza/ordervirtual/ordervirtualsubmit', body))
      if (reply && !followExchange(reply, { from: sheet })) showToast(reply.errorMsg || '错误')
    })
  }
}
