import { apiPost } from '../../api'
import { showToast } from '../../ui/overlays/toast'

/** Tells the shop that the parcel has come, and the user whether it knows. */
export async function confirmReceipt(orderNo: string): Promise<void> {
  const reply = await apiPost('veridaza/order/confirmgoods', { order_no: orderNo })
  showToast(reply.ok ? '确认收货成功' : reply.errorMsg || '确认收货失败')
}
