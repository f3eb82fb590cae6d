import { type ApiResult, asObject, LOCAL_FAILURE } from '../../api'
import { openPage } from '../../navigation/navigator'
import { askUser } from '../../ui/overlays/appDialog'
import { sendForGood } from '../../ui/overlays/sendForGood'
import { OrdersPage } from '../pages'
import { isInDoubt, type OrderedGoods, putInDoubt } from './ordersInDoubt'

/** The number of a new order, by itself or with other facts; empty where the answer has none. */
export function orderNoOf({ data }: ApiResult): string {
  const orderNo = asObject(data)?.order_no ?? data
  return typeof orderNo === 'string' || typeof orderNo === 'number' ? String(orderNo) : ''
}

/**
 * Sends an order of these goods, and never twice: where its answer was lost on the way it may have arrived, and only the
 * user's orders tell. Answers nothing as long as nobody knows what has become of it.
 */
export async function sendOrder(
  goods: readonly OrderedGoods[],
  post: () => Promise<ApiResult>,
): Promise<ApiResult | undefined> {
  if (!isInDoubt(goods)) {
    // Before it's sent, for the phone may close the app at any moment.
    const settle = putInDoubt(goods)
    const reply = await sendForGood(post, { text: '正在获取详情...', showText: true })
    if (reply?.code !== LOCAL_FAILURE) {
      settle()
      return reply
    }
  }
  const looks = await askUser({ message: '订单可能已提交，请先查看订单', confirmText: '查看订单' })
  if (looks) await openPage(OrdersPage, { tab: 0 })
  return undefined
}
