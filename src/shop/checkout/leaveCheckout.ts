import { openPage, popToFirstRoute } from '../../navigation/navigator'
import type { Page } from '../../navigation/Page'
import { showToast } from '../../ui/overlays/toast'
import { OrdersPage, type ShopOrderPayArgs, ShopOrderPayPage } from '../pages'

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
