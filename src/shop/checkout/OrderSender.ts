import { type ApiResult, asObject, LOCAL_FAILURE } from '../../api'
import { openPage } from '../../app/navigation/navigator'
import { askUser } from '../../ui/overlays/appDialog'
import { sendForGood } from '../../ui/overlays/sendForGood'
import { OrdersPage } from '../pages'

/** The number of a new order, by itself or with other facts; empty where the answer has none. */
export function orderNoOf({ data }: ApiResult): string {
  const orderNo = asObject(data)?.order_no ?? data
  return typeof orderNo === 'string' || typeof orderNo === 'number' ? String(orderNo) : ''
}

/**
 * Sends an order, and never twice: where its answer was lost on the way it may have arrived, and only the user's orders tell.
 */
export class OrderSender {
  private mayHaveArrived = false

  /** Answers nothing as long as nobody knows what has become of the order. */
  async send(post: () => Promise<ApiResult>): Promise<ApiResult | undefined> {
    if (!this.mayHaveArrived) {
      const reply = await sendForGood(post, { text: '正在获取详情...', showText: true })
      if (reply?.code !== LOCAL_FAILURE) return reply
      this.mayHaveArrived = true
    }
    const looks = await askUser({ message: '订单可能已提交，请先查看订单', confirmText: '查看订单' })
    if (!looks) return undefined
    await openPage(OrdersPage, { tab: 0 })
    this.mayHaveArrived = false
    return undefined
  }
}
