import { chooseFromSheet } from '../ui/pickers/chooseFromSheet'
import type { PayMethod } from './payOrder'

/** Lets the user choose how to pay an order of a list; nothing when they'd rather not. */
export async function choosePayMethod(): Promise<PayMethod | undefined> {
  const choice = await chooseFromSheet(['微信支付', '支付宝支付'])
  return choice && (choice === '微信支付' ? 'wechat' : 'alipay')
}
