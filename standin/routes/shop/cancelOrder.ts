/*
 * Tries one order number against three stores in turn: consultations, then the shop's orders, then
 * the advisers' orders. The first store that knows the number settles the matter with its own
 * states and replies, so the later ones are not asked. The request carries no kind of order.
 */
import type { Api } from '../../api'
import { adviceOf } from '../../care/advisers'
import { consultationOf } from '../../care/consultations'
import { text } from '../../fields'
import { fail, ok } from '../../reply'
import { orderBy } from '../../shop/orders'
import { shopOf } from '../../shop/shop'

/** Cancels an order of any kind that nobody has paid, and deletes one that is over. */
export function cancelOrderRoutes(api: Api): void {
  const { state } = api

  api.post('veridaza/order/cancelorder', ({ data, user }) => {
    const consultation = consultationOf(state, user, data.order_no)
    if (consultation) {
      if (consultation.state !== '0') return fail('订单已支付或已取消')
      Object.assign(consultation, { state: '5', reason: '用户取消' })
      return ok()
    }
    const bought = orderBy(state, user, data.order_no)
    if (bought) {
      const { orders } = shopOf(state)
      // An unpaid order (0) stays listed as cancelled (5), and a second call with the same number
      // takes it out of the list.
      if (bought.state === 0) bought.state = 5
      else if (bought.state === 5) orders.splice(orders.indexOf(bought), 1)
      else return fail('订单已支付，不能取消')
      return ok()
    }
    const { orders } = adviceOf(state)
    const order = orders.find((one) => one.user === user && one.orderNo === text(data.order_no))
    if (!order) return fail('订单不存在')
    if (order.state === 1 || order.state === 4) return fail('订单已支付，不能取消')
    // States 1 and 4 were refused above, so whatever is neither those nor 0 is removed, including
    // the 7 set here.
    if (order.state === 0) order.state = 7
    else orders.splice(orders.indexOf(order), 1)
    return ok()
  })
}
