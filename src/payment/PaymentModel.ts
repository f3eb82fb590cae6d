import type { RequestOptions } from '../api/request'
import { PageModel } from '../navigation/Page'
import { log } from '../platform/log'
import { askUser } from '../ui/overlays/appDialog'
import { whileLoading } from '../ui/overlays/loading'
import { showFailure } from '../ui/overlays/toast'
import { type PayMethod, payOrder, tellNewPrice } from './payOrder'
import { reloadUnpaid } from './payTime'

/** A page on which an order is paid. Each says whose order it is, and what follows. */
export abstract class PaymentModel<
  Args extends { orderNo: string },
  Order extends { payableUntil?: number },
> extends PageModel<Args> {
  method: PayMethod = 'wechat'
  protected order?: Order
  /** Whether a tap beside the question that leaving asks takes it away. */
  protected readonly barrierDismissible: boolean = true

  /** What the order itself costs, in yuan, as soon as that's known. */
  abstract readonly amount: string
  /** How long it can still be paid, in words. */
  abstract readonly timeLeft: string
  protected abstract fetchOrder(options: RequestOptions): Promise<Order>
  protected abstract isPaid(order: Order): boolean
  /** Nobody can pay it any more. */
  get isCancelled(): boolean {
    return false
  }
  /** The money has come. */
  protected abstract leadOn(): void
  /** Leads to where the order can be paid later. */
  protected abstract showUnpaid(): void

  override start() {
    this.loadOrder().catch((error) => log('order not loaded', error))
    reloadUnpaid(
      this,
      () => [this.order?.payableUntil],
      () => this.lookAgain(),
    )
  }

  /** The user comes back, maybe from the window that an earlier try left open. */
  private async lookAgain() {
    const order = await this.loadOrder(true).catch((error) => log('order not loaded', error))
    if (order && this.isPaid(order)) this.once(async () => this.leadOn())
  }

  private async loadOrder(isQuiet = false): Promise<Order> {
    const order = await this.fetchOrder({ signal: this.signal, isQuiet })
    this.order = order
    this.notify()
    return order
  }

  choose(method: PayMethod) {
    this.method = method
    this.notify()
  }

  pay() {
    return this.once(async () => {
      const shown = this.amount
      const order = await whileLoading(this.loadOrder()).catch(showFailure)
      if (!order) return
      if (this.isPaid(order)) return this.leadOn()
      if (this.amount !== shown) return tellNewPrice(`￥${this.amount}`)
      const paid = await payOrder({
        method: this.method,
        orderNo: this.args.orderNo,
        isPaid: async () => this.isPaid(await this.loadOrder()),
        signal: this.signal,
      })
      if (paid) this.leadOn()
    })
  }

  override async back() {
    if (this.order && this.isPaid(this.order)) return this.leadOn()
    if (this.isCancelled) return this.close()
    const { barrierDismissible } = this
    if (!(await askUser({ message: '请尽快完成支付，超时订单将被取消', barrierDismissible }))) return
    const { pageBeneath } = this.page
    this.showUnpaid()
    // Who hasn't paid is done with what led here as well.
    pageBeneath?.close()
  }
}
