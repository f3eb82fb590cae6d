import { apiGet, asObject } from '../../api'
import { ServicePackPage } from '../../care/pages'
import { openPage, popToFirstRoute } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { OrderRecord, reloadUnpaid } from '../../payment'
import { shared } from '../../platform/shared'
import { copyText } from '../../ui/copyText'
import { whileLoading } from '../../ui/overlays/loading'
import {
  ExpressTrackingPage,
  MyCouponsPage,
  PointsGoodsDetailPage,
  ProductDetailPage,
  ProductReviewPage,
} from '../pages'
import { confirmReceipt } from './confirmReceipt'
import { fetchShopOrder } from './fetchShopOrder'
import type { OrderFact } from './orderFacts'
import { cardOf, orderStatus } from './orderStatus'
import { payShopOrder } from './payShopOrder'
import { comesAtOnce, isForBeans, type OrderItem } from './ShopOrder'
import { OrderReward, showOrderRewardDialog } from './showOrderRewardDialog'

export class OrderDetailModel extends PageModel<{ orderNo: string }> {
  private readonly orderNo = this.args.orderNo
  readonly order = this.part(new OrderRecord((options) => fetchShopOrder(this.orderNo, options)))

  override start() {
    this.load()
    reloadUnpaid(
      this,
      () => [this.order.record?.payableUntil],
      () => this.order.refresh(),
    )
  }

  override uncovered() {
    this.showReward()
  }

  load() {
    return this.lookForReward(this.order.load())
  }

  /** After what the user has done they wait for the order as it is now. */
  private async reload() {
    const loading = this.order.refresh()
    this.lookForReward(loading)
    if (!(await loading)) this.order.showErrorToast()
  }

  private reward?: OrderReward

  /** What the user has just done may be rewarded. What the page looks up by itself isn't asked about. */
  private async lookForReward(loading: Promise<unknown>) {
    await loading
    const order = this.order.record
    if (!order || comesAtOnce(order)) return
    const query = { order_no: this.orderNo }
    const reply = await apiGet('veridaza/order/getorderreward', query, { signal: this.signal, isQuiet: true })
    const reward = asObject(reply.data)
    // Only the number means it, the text "1" doesn't.
    if (!reply.ok || reward?.is_alert !== 1) return
    this.reward = OrderReward.fromJson(reward)
    this.showReward()
  }

  /** Shows it once. Who has gone on to another page sees it on the way back. */
  private readonly showReward = shared(async () => {
    if (!this.reward || !this.page.isCurrent) return
    await showOrderRewardDialog(this.reward).closed
    this.reward = undefined
  })

  act() {
    return this.once(async () => {
      const order = this.order.record!
      switch (orderStatus(order).action) {
        case '支付':
          if (await payShopOrder(this.orderNo, this.signal)) await whileLoading(this.order.refresh())
          break
        case '确认收货':
          await whileLoading(async () => {
            await confirmReceipt(this.orderNo)
            // Whatever it said: the shop may know of it although the answer was lost.
            await this.reload()
          })
          break
        case '评价':
          await openPage(ProductReviewPage, { order })
          await whileLoading(this.reload())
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
