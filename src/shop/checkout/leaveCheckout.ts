import { openPage, popToFirstRoute } from '../../app/navigation/navigator'
import type { Page } from '../../app/navigation/Page'
import { showToast } from '../../ui/overlays/toast'
import { OrderDetailPage, OrdersPage, type ShopOrderPayArgs, ShopOrderPayPage } from '../pages'

const TO_PAY = 1

/** The order costs nothing. */
export function leaveWithoutPaying() {
  showToast('下单成功')
  popToFirstRoute()
  return true
}

/** The checkout gives way to the payment. An order whose number isn't known can be paid from the list. */
export function leaveForPayment(checkout: Page, payment: ShopOrderPayArgs) {
  const replace = { replace: checkout }
  if (payment.orderNo) openPage(ShopOrderPayPage, payment, replace)
  else openPage(OrdersPage, { tab: TO_PAY }, replace)
  return true
}

/** It gives way to what was paid for in beans. */
export function leaveForOrder(checkout: Page, orderNo: string) {
  showToast('兑换成功，等待发货')
  const replace = { replace: checkout }
  if (orderNo) openPage(OrderDetailPage, { orderNo }, replace)
  else openPage(OrdersPage, { tab: 0 }, replace)
  return true
}
