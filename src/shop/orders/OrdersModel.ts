import { apiGet, recordsOf } from '../../api'
import { readUserId } from '../../api/identity'
import { ServiceChatPage } from '../../care/pages'
import { ClausePage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { TabsModel } from '../../navigation/TabsModel'
import { cancelOrder, reloadUnpaid } from '../../payment'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { whileLoading } from '../../ui/overlays/loading'
import { settleDoubts } from '../checkout/ordersInDoubt'
import {
  ExpressTrackingPage,
  OrderCancellationPage,
  OrderDetailPage,
  ProductReviewPage,
  RefundProgressPage,
} from '../pages'
import { AfterSaleModel } from '../returns/AfterSaleModel'
import { confirmReceipt } from './confirmReceipt'
import type { OrderAction } from './orderActions'
import { payShopOrder } from './payShopOrder'
import { ShopOrder } from './ShopOrder'

/** With the states of the orders that each lists; the last tab has returns. */
const tabs = [
  ['全部', ''],
  ['待付款', '0'],
  ['待发货', '1'],
  ['待收货', '2'],
  ['已完成', '4,5'],
  ['售后'],
] as const

class OrderList extends PagedListModel<ShopOrder> {
  constructor(
    private readonly state: string,
    private readonly onLoaded: () => void,
  ) {
    super()
  }

  protected async loadPage(page: number) {
    const query = { uid: String(readUserId()), state: this.state, page }
    const orders = recordsOf(
      await apiGet('veridaza/order/orderlist', query, { signal: this.signal }),
      ShopOrder,
    )
    this.onLoaded()
    return orders
  }
}

export class OrdersModel extends TabsModel<{ tab: number }> {
  readonly titles = tabs.map(([title]) => title)
  readonly orders = tabs.flatMap(([, state]) =>
    state === undefined ? [] : this.part(new OrderList(state, () => this.notice(state))),
  )
  readonly returns = this.part(new AfterSaleModel())
  readonly lists = [...this.orders, this.returns]
  override tab = tabs[this.args.tab] ? this.args.tab : 0

  override start() {
    this.show(this.tab)
    reloadUnpaid(
      this,
      () => this.orders[this.tab]?.items.map((order) => order.payableUntil) ?? [],
      () => this.renewLists(),
    )
  }

  /** Whatever the user did on another page may have changed an order. */
  override uncovered() {
    this.renewLists()
  }

  /** Who sees all their orders knows what has become of one whose answer was lost. */
  private notice(state: string) {
    if (!state && this.page.isCurrent) settleDoubts()
  }

  openNotes() {
    openPage(ClausePage, { title: '协议', clauseId: 19 })
  }

  open({ order_no }: ShopOrder) {
    openPage(OrderDetailPage, { orderNo: order_no })
  }

  consult({ order_no }: ShopOrder) {
    openPage(ServiceChatPage, { kind: 'order', subject: order_no })
  }

  act(order: ShopOrder, action: OrderAction) {
    return this.once(() => this.do(order, action))
  }

  private do(order: ShopOrder, action: OrderAction): Promise<unknown> {
    const { order_no: orderNo } = order
    // Whatever came of it: an order whose answer was lost may have changed all the same, and who cancels a cancelled one
    // deletes it. What happens on another page is seen on the way back.
    const renew = () => this.renewLists()
    switch (action) {
      case '付款':
        return payShopOrder(orderNo, this.signal).then((hasChanged) => (hasChanged ? renew() : undefined))
      case '取消订单':
        return order.state === 0
          ? whileLoading(cancelOrder(orderNo).then(renew))
          : openPage(OrderCancellationPage, { order })
      case '删除':
        return whileLoading(cancelOrder(orderNo, '订单已删除').then(renew))
      case '确认收货':
        return whileLoading(confirmReceipt(orderNo).then(renew))
      case '订单取消中':
        return openPage(RefundProgressPage, { order })
      case '查看物流':
        return openPage(ExpressTrackingPage, { orderNo })
      case '评价':
        return openPage(ProductReviewPage, { order })
    }
  }
}
