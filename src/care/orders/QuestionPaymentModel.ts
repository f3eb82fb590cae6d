/*
 * Lets the user pay for an order that already exists and leads on to the list of orders. The order
 * and the tribe load independently, so the page has to cope with either being absent. The order is
 * loaded again when the user returns, before a payment and to confirm one, and the amount and the
 * way out both follow from the latest copy.
 */
import { openPage } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { type PayMethod, payOrder, reloadUnpaid, tellNewPrice } from '../../payment'
import { log } from '../../platform/log'
import { decimalText } from '../../ui/decimalText'
import { askUser } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showFailure } from '../../ui/overlays/toast'
import { AdviserServiceOrdersPage, type QuestionPaymentArgs } from '../pages'
import { fetchTribeInfo } from '../tribes/fetchTribeInfo'
import type { TribeInfo } from '../tribes/TribeInfo'
import type { AdviserServiceOrder } from './AdviserServiceOrder'
import { fetchAdviserOrder } from './adviserOrders'
import { amountDue, isPaid } from './orderView'

export class QuestionPaymentModel extends PageModel<QuestionPaymentArgs> {
  method: PayMethod = 'wechat'
  private order?: AdviserServiceOrder
  private tribe?: TribeInfo

  override start() {
    this.loadTribe().catch((error) => log('tribe not loaded', error))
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
    // Paid orders open tab 2; who leaves without paying gets tab 1.
    if (order && isPaid(order)) this.once(async () => this.showOrders(2))
  }

  private async loadTribe() {
    this.tribe = await fetchTribeInfo(this.args.tribeId, this.signal)
    this.notify()
  }

  private async loadOrder(isQuiet = false): Promise<AdviserServiceOrder> {
    const order = await fetchAdviserOrder(this.args.orderNo, { signal: this.signal, isQuiet })
    this.order = order
    this.notify()
    return order
  }

  get timeLeft(): string {
    return this.order?.pay_timeout ?? '30分钟'
  }

  /** The page can be opened by a link, which may name any amount: the order knows what will be charged. */
  get amount(): string {
    const { total } = this.args
    const due = this.order && amountDue(this.order)
    // The page's own text is kept while it means the same number: '9.90' stays as it is for a due
    // of 9.9. Only a different amount is written anew from the order. Until the order is there,
    // the text from the arguments is all there is.
    return due === undefined || due === Number(total) ? total : decimalText(due)
  }

  get purpose(): string {
    if (!this.tribe) return ''
    const { user, doctor } = this.tribe
    const name = user?.name ?? ''
    return this.args.service === 0
      ? `悬赏${this.amount}元,向 ${doctor?.hospitalModel?.name ?? ''} ${name} 医生提问`
      : `${name}顾问的服务`
  }

  choose(method: PayMethod) {
    this.method = method
    this.notify()
  }

  pay() {
    return this.once(async () => {
      // Must be read before the order is loaded again, because amount follows the order. If '10'
      // was shown and 12 is now due, the two differ: the user is told the new price and no payment
      // begins until they tap again.
      const shown = this.amount
      const order = await whileLoading(this.loadOrder()).catch(showFailure)
      if (!order) return
      if (isPaid(order)) return this.showOrders(2)
      if (this.amount !== shown) return tellNewPrice(this.amount)
      const paid = await payOrder({
        method: this.method,
        orderNo: this.args.orderNo,
        // Asks the back end each time, so what counts as paid is the order's state there.
        isPaid: async () => isPaid(await this.loadOrder()),
        signal: this.signal,
      })
      if (paid) this.showOrders(2)
    })
  }

  /**
   * A paid order leads straight to the orders. Otherwise the user is asked first, and who declines
   * stays on the page.
   */
  override async back() {
    if (this.order && isPaid(this.order)) return this.showOrders(2)
    if (!(await askUser({ message: '请尽快完成支付，超时订单将被取消' }))) return
    // Taken before showOrders, which replaces this page.
    const { pageBeneath } = this.page
    this.showOrders(1)
    // Who hasn't paid is done with what led here as well.
    pageBeneath?.close()
  }

  private showOrders(tab: number) {
    openPage(AdviserServiceOrdersPage, { tab }, { replace: this.page })
  }
}
