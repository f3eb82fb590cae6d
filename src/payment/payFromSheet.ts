import { whileLoading } from '../ui/overlays/loading'
import { showFailure } from '../ui/overlays/toast'
import { chooseFromSheet } from '../ui/pickers/chooseFromSheet'
import { type Payment, payOrder } from './payOrder'

/**
 * Lets the user choose how to pay an order, and has it paid. Who has done so meanwhile, in a window that an earlier try left
 * open, doesn't pay twice. Answers whether the order is to be loaded anew.
 */
export async function payFromSheet(payment: Omit<Payment, 'method'>): Promise<boolean> {
  const choice = await chooseFromSheet(['微信支付', '支付宝支付'])
  if (!choice) return false
  try {
    const isPaid = await whileLoading(payment.isPaid())
    if (!isPaid) await payOrder({ ...payment, method: choice === '微信支付' ? 'wechat' : 'alipay' })
    return true
  } catch (error) {
    showFailure(error)
    return false
  }
}
