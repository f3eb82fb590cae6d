import type { ApiResult } from '../../api'
import { openPage } from '../../navigation/navigator'
import { userCenter } from '../../session/UserCenterModel'
import { showToast } from '../../ui/overlays/toast'
import { orderNoOf } from '../checkout/sendOrder'
import { OrderDetailPage, OrdersPage } from '../pages'

const ORDERED = 1
const FREE = 2

interface Exchange {
  /** Where it was asked for. That gives way to the order. */
  from: { close: () => void }
  /** It was won, so it costs nothing. */
  isPrize?: boolean
}

/** What follows an exchange for beans. Answers false for a refusal. */
export function followExchange(reply: ApiResult, { from, isPrize }: Exchange): boolean {
  const { code } = reply
  if (code === FREE) showToast('下单成功')
  else if (code === ORDERED) {
    if (!isPrize) userCenter.refreshUserInfo()
    showToast('兑换成功，等待发货')
    const orderNo = orderNoOf(reply)
    if (orderNo) openPage(OrderDetailPage, { orderNo })
    else openPage(OrdersPage, { tab: 0 })
  } else return false
  from.close()
  return true
}
