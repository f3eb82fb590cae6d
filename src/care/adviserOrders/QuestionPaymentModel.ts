import type { RequestOptions } from '../../api/request'
import { openPage } from '../../navigation/navigator'
import { PaymentModel } from '../../payment'
import { log } from '../../platform/log'
import { decimalText } from '../../ui/texts/decimalText'
import { AdviserServiceOrdersPage, type QuestionPaymentArgs } from '../pages'
import { fetchTribeInfo } from '../tribes/fetchTribeInfo'
import type { TribeInfo } from '../tribes/TribeInfo'
import type { AdviserServiceOrder } from './AdviserServiceOrder'
import { fetchAdviserOrder } from './adviserOrders'
import { amountDue, isPaid, orderView } from './orderView'

export class QuestionPaymentModel extends PaymentModel<QuestionPaymentArgs, AdviserServiceOrder> {
  private tribe?: TribeInfo

  override start() {
    this.loadTribe().catch((error) => log('tribe not loaded', error))
    super.start()
  }

  private async loadTribe() {
    this.tribe = await fetchTribeInfo(this.args.tribeId, this.signal)
    this.notify()
  }

  get timeLeft(): string {
    return this.order?.pay_timeout ?? '30分钟'
  }

  /** The page can be opened by a link, which may name any amount: the order knows what will be charged. */
  get amount(): string {
    const { total } = this.args
    const due = this.order && amountDue(this.order)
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

  protected fetchOrder(options: RequestOptions) {
    return fetchAdviserOrder(this.args.orderNo, options)
  }

  protected isPaid(order: AdviserServiceOrder) {
    return isPaid(order)
  }

  /** The time to pay it is over. */
  override get isCancelled() {
    return this.order?.state !== undefined && !isPaid(this.order) && !orderView(this.order).mayPay
  }

  protected leadOn() {
    this.showOrders(2)
  }

  protected showUnpaid() {
    this.showOrders(1)
  }

  private showOrders(tab: number) {
    openPage(AdviserServiceOrdersPage, { tab }, { replace: this.page })
  }
}
