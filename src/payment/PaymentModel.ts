import type { RequestOptions } from '../api/request'
import { PageModel } from '../navigation/Page'
import { log } from '../platform/log'
import { askUser } from '../ui/overlays/appDialog'
import { whileLoading } from '../ui/overlays/loading'
import { showFailure } from '../ui/overlays/toast'
import { type PayMethod, type Payment, payOrder, tellNewPrice } from './payOrder'
import { reloadUnpaid } from './payTime'

/** A page on which an order is paid. Each says whose order it is, and what follows. */
export abstract class PaymentModel<
  Args extends { orderNo: string },
  Order extends { endtime?: string; payableUntil?: number },
  Result = void,
> extends PageModel<Args, Result> {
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
      // Who comes back may have paid, also where nobody knows that time.
      () => [this.order?.payableUntil ?? Infinity],
      () => this.lookAgain(),
    )
  }

  /** The user comes back, maybe from the window that an earlier try left open. */
  protected async lookAgain() {
    const order = await this.loadOrder(true).catch((error) => log('order not loaded', error))
    if (order && this.isPaid(order)) this.once(async () => this.leadOn())
  }

  protected async loadOrder(isQuiet = false): Promise<Order> {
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
      try {
        const isPaid = this.isPaid(await whileLoading(this.loadOrder()))
        if (!isPaid && this.amount !== shown) return tellNewPrice(`￥${this.amount}`)
        if (isPaid || (await this.payOrder())) this.leadOn()
      } catch (error) {
        showFailure(error)
      }
    })
  }

  /** Answers whether it's paid now. */
  protected payOrder(more?: Pick<Payment, 'orderNo' | 'wechatKey'>): Promise<boolean> {
    const { method, signal } = this
    const isPaid = async () => this.isPaid(await this.loadOrder())
    return payOrder({ method, orderNo: this.args.orderNo, isPaid, signal, ...more })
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
