import { apiGet, asObject } from '../../api'
import { openPage, popToFirstRoute } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { ServicePackPage } from '../../care/pages'
import { reloadUnpaid } from '../../payment'
import { copyText } from '../../ui/copyText'
import { whileLoading } from '../../ui/overlays/loading'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import {
  ExpressTrackingPage,
  MyCouponsPage,
  PointsGoodsDetailPage,
  ProductDetailPage,
  ProductReviewPage,
} from '../pages'
import { confirmReceipt } from './confirmReceipt'
import { fetchShopOrder, payShopOrder } from './fetchShopOrder'
import type { OrderFact } from './orderFacts'
import { cardOf, orderStatus } from './orderStatus'
import { comesAtOnce, isForBeans, type OrderItem, type ShopOrder } from './ShopOrder'
import { OrderReward, showOrderRewardDialog } from './showOrderRewardDialog'

class OrderRecord extends RecordViewModel<ShopOrder> {
  constructor(private readonly orderNo: string) {
    super()
  }

  /** Once the page has an order it loads anew by itself, so a lost network is no news then. */
  protected loadData() {
    const isQuiet = this.record !== undefined
    return fetchShopOrder(this.orderNo, { signal: this.signal, isQuiet })
  }
}

export class OrderDetailModel extends PageModel<{ orderNo: string }> {
  private readonly orderNo = this.args.orderNo
  readonly order = this.part(new OrderRecord(this.orderNo))

  override start() {
    this.load()
    reloadUnpaid(
      this,
      () => [this.order.record?.payableUntil],
      () => this.order.refresh(),
    )
  }

  load() {
    return this.loadWithReward(this.order.load())
  }

  /** What the user has just done may be rewarded. What the page looks up by itself isn't asked about. */
  private async loadWithReward(loading: Promise<unknown>) {
    await loading
    const order = this.order.record
    if (!order || comesAtOnce(order)) return
    const query = { order_no: this.orderNo }
    const reply = await apiGet('veridaza/order/getorderreward', query, { signal: this.signal, isQuiet: true })
    const reward = asObject(reply.data)
    if (reply.ok && reward?.is_alert === 1 && this.page.isCurrent)
      showOrderRewardDialog(OrderReward.fromJson(reward))
  }

  act() {
    return this.once(async () => {
      const order = this.order.record!
      switch (orderStatus(order).action) {
        case '支付':
          if (await payShopOrder(this.orderNo, this.signal)) await this.order.refresh()
          break
        case '确认收货':
          if (await whileLoading(confirmReceipt(this.orderNo))) this.loadWithReward(this.order.refresh())
          break
        case '评价':
          await openPage(ProductReviewPage, { order })
          this.loadWithReward(this.order.refresh())
      }
    })
  }

  use(fact: OrderFact) {
    if (fact.link === '复制') copyText(fact.value)
    else openPage(ExpressTrackingPage, { orderNo: this.orderNo })
  }

  copyCard() {
    const { number = '', password = '' } = cardOf(this.order.record!) ?? {}
    copyText(`${number} ${password}`, '复制成功')
  }

  openGoods({ product_id }: OrderItem) {
    if (isForBeans(this.order.record!)) openPage(PointsGoodsDetailPage, { id: String(product_id) })
    else openPage(ProductDetailPage, { id: product_id })
  }

  openBenefits() {
    openPage(ServicePackPage)
  }

  openCoupons() {
    openPage(MyCouponsPage)
  }

  goHome() {
    popToFirstRoute()
  }
}
