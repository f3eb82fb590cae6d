import { apiGet, apiPost, asObject, recordOf } from '../../api'
import { toInteger } from '../../api/read'
import { openPage } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { fetchUserInfo, userCenter } from '../../app/UserCenterModel'
import type { Overlay } from '../../ui/overlays/overlay'
import { showToast } from '../../ui/overlays/toast'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { OrderSender } from '../checkout/OrderSender'
import { OrderDetailPage, PointsCheckoutPage } from '../pages'
import { isShipped, PointsGoods } from './PointsGoods'
import { pointsPrice } from './pointsPrice'
import { showBeanPaySheet } from './showBeanPaySheet'

const FREE = 2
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
  private balance = 0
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
    const reply = await fetchUserInfo(this.signal)
    if (!reply.ok) return
    this.balance = toInteger(asObject(reply.data)?.jifen) ?? 0
    this.notify()
  }

  get price() {
    return pointsPrice(this.goods.record!, this.balance)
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
      if (!reply) return
      if (reply.code === FREE) {
        showToast('下单成功')
        sheet.close()
      } else if (reply.ok) {
        sheet.close()
        userCenter.refreshUserInfo()
        showToast('兑换成功，等待发货')
        openPage(OrderDetailPage, { orderNo: String(reply.data ?? '') })
      } else showToast(reply.errorMsg || '错误')
    })
  }
}
