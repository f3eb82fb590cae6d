import { apiPost } from '../api'
import { showToast } from '../ui/overlays/toast'

/** Cancels an order of any kind, or deletes one that is over. The user is told how that went; the answer says it too. */
export async function cancelOrder(orderNo: string, done = '订单已取消'): Promise<boolean> {
  const reply = await apiPost('veridaza/order/cancelorder', { order_no: orderNo })
  showToast(reply.ok ? done : reply.errorMsg || '失败')
  return reply.ok
}
