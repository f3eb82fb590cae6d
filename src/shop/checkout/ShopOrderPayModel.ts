import type { RequestOptions } from '../../api/request'
import { openPage } from '../../navigation/navigator'
import { PaymentModel } from '../../payment'
import { fetchShopOrder } from '../orders/fetchShopOrder'
import { CANCELLED, isPaid, type ShopOrder } from '../orders/ShopOrder'
import { OrderDetailPage, OrdersPage, type ShopOrderPayArgs } from '../pages'

export class ShopOrderPayModel extends PaymentModel<ShopOrderPayArgs, ShopOrder> {
  protected override readonly barrierDismissible = false

  get timeLeft(): string {
    return this.order ? (this.order.endtime ?? '0') : '30分钟'
  }

  /** The order knows best: the shop may have a discount for everybody. */
  get amount(): string {
    const { amount } = this.args
    const final = this.order?.pricedetail?.final || amount
    // "99" and "99.00" are no two prices.
    return Number(final) === Number(amount) ? amount : final
  }

  get discount(): number {
    return this.order?.pricedetail?.preferential ?? 0
  }

  protected fetchOrder(options: RequestOptions) {
    return fetchShopOrder(this.args.orderNo, options)
  }

  protected isPaid(order: ShopOrder) {
    return isPaid(order)
  }

  override get isCancelled() {
    return this.order?.state === CANCELLED
  }

  protected leadOn() {
    openPage(OrderDetailPage, { orderNo: this.args.orderNo }, { replace: this.page })
  }

  protected showUnpaid() {
    openPage(OrdersPage, { tab: 1 }, { replace: this.page })
  }
}
