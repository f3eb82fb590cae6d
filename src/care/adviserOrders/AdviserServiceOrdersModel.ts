import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { cancelOrder, reloadUnpaid } from '../../payment'
import { askUser } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { AdviserOrderDetailPage, ServiceChatPage } from '../pages'
import type { AdviserServiceOrder } from './AdviserServiceOrder'
import { AdviserOrderList, payAdviserOrder } from './adviserOrders'
import { orderView } from './orderView'

const tabs = [
  { title: '全部', states: '0,1,4' },
  { title: '待付款', states: '0' },
  { title: '已完成', states: '1,4' },
]

export class AdviserServiceOrdersModel extends PageModel<{ tab: number }> {
  readonly titles = tabs.map(({ title }) => title)
  readonly lists = tabs.map(({ states }) => this.part(new AdviserOrderList(states)))
  tab = tabs[this.args.tab] ? this.args.tab : 0

  override start() {
    for (const list of this.lists) list.initData()
    reloadUnpaid(
      this,
      () => this.lists.flatMap(({ items }) => items.map(({ payableUntil }) => payableUntil)),
      () => {
        for (const list of this.lists) list.refreshQuietly()
      },
    )
  }

  /** Whatever the user did on another page may have changed an order. */
  override uncovered() {
    this.refresh()
  }

  selectTab(tab: number) {
    this.tab = tab
    this.notify()
  }

  private async refresh() {
    await Promise.all(this.lists.map((list) => list.refresh(list.currentPage)))
  }

  open({ order_no }: AdviserServiceOrder) {
    openPage(AdviserOrderDetailPage, { orderNo: order_no })
  }

  openChat(order: AdviserServiceOrder) {
    const { chat } = orderView(order)
    if (chat) openPage(ServiceChatPage, { kind: chat, subject: String(order.tribe?.doctor_id) })
  }

  pay({ order_no }: AdviserServiceOrder) {
    return this.once(async () => {
      if (await payAdviserOrder(order_no, this.signal)) await whileLoading(this.refresh())
    })
  }

  cancel(order: AdviserServiceOrder) {
    return this.once(async () => {
      if (await askUser({ message: '确定要取消订单吗?' })) await this.remove(order)
    })
  }

  delete(order: AdviserServiceOrder) {
    return this.once(() => this.remove(order))
  }

  private async remove({ order_no }: AdviserServiceOrder) {
    await whileLoading(async () => {
      await cancelOrder(order_no)
      // Even without an answer: who cancels a cancelled order deletes it.
      await this.refresh()
    })
  }
}
