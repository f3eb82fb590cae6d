import { comesAtOnce, isForBeans, type ShopOrder } from './ShopOrder'

export type OrderAction = '取消订单' | '订单取消中' | '确认收货' | '查看物流' | '删除' | '评价' | '付款'

/** What the user can do about an order in a list, in the order of the buttons. */
export function orderActions(order: ShopOrder): OrderAction[] {
  const { state, cancel, logistics_button, iscomment } = order
  const follow: OrderAction[] = logistics_button === 1 ? ['查看物流'] : []
  const isPaidInMoney = !isForBeans(order)
  if (comesAtOnce(order)) return []
  if (state === 2) return ['确认收货', ...follow]
  if (state === 4 && cancel === 0) return isPaidInMoney && iscomment === 0 ? [...follow, '评价'] : follow
  if (!isPaidInMoney) return []
  if (state === 0) return ['取消订单', '付款']
  if (state === 1 && cancel === 0) return ['取消订单']
  if (state === 1 && cancel === 1) return ['订单取消中']
  return state === 5 ? ['删除'] : []
}
