import { apiPost } from '../api'
import { asObject } from '../api/json'
import { frameAddress } from '../api/webAddress'
import { onVisibilityChange } from '../platform/visibility'
import { showAppDialog } from '../ui/overlays/appDialog'
import { whileLoading } from '../ui/overlays/loading'
import { showToast } from '../ui/overlays/toast'

export type PayMethod = 'wechat' | 'alipay'

export interface Payment {
  method: PayMethod
  orderNo: string
  /** Under which name the back end takes the number for WeChat. */
  wechatKey?: 'order_no' | 'orderno'
  /** Whether the back end counts the order as paid by now. Without an answer it throws. */
  isPaid: () => Promise<boolean>
  /** Of the page that pays: once that's closed nobody waits for the payment. */
  signal: AbortSignal
}

/**
 * Has an order paid on the payment service's own page and answers whether that happened. Why it can't be paid the user is told.
 */
export async function payOrder(payment: Payment): Promise<boolean> {
  const { method, orderNo, wechatKey = 'order_no' } = payment
  const reply = await whileLoading(
    method === 'wechat'
      ? apiPost('user/wxpay/wxpay', { [wechatKey]: orderNo })
      : apiPost('user/alipay/alipay', { order_no: orderNo }),
  )
  payment.signal.throwIfAborted()
  if (!reply.ok) {
    showToast(reply.errorMsg)
    return false
  }
  const address = addressOfPaymentPage(reply.data)
  if (address) return waitUntilPaid(address, payment)
  showAppDialog({
    message: '网页版暂不支持支付，请在手机应用中完成支付',
    buttonMode: 1,
    confirmText: '知道了',
  })
  return false
}

function addressOfPaymentPage(data: unknown): string | undefined {
  const address = asObject(data)?.url ?? data
  return typeof address === 'string' ? frameAddress(address)?.href : undefined
}

/** The page opens in a window of its own; this one asks the back end whenever the user comes back from it. */
async function waitUntilPaid(address: string, { isPaid, signal }: Payment): Promise<boolean> {
  // Where the tap was too long ago the browser refuses the window: then the user opens it with the dialog's button.
  const open = () => window.open(address, '_blank', 'noopener,noreferrer')
  let paid = false
  let asking = false
  const look = async () => {
    if (asking || paid) return
    asking = true
    try {
      paid = await isPaid()
    } finally {
      asking = false
    }
    if (paid) dialog.close()
  }
  const dialog = showAppDialog({
    title: '支付',
    message: '请在打开的页面中完成支付',
    buttonMode: 2,
    cancelText: '重新打开',
    confirmText: '已完成支付',
    barrierDismissible: false,
    onCancel: open,
    onConfirm: async () => {
      const result = await whileLoading(look()).then(
        () => '尚未收到支付结果，请稍后再试',
        () => '网络故障，请稍后再试',
      )
      if (!paid) showToast(result)
    },
  })
  const stopWatching = onVisibilityChange((hidden) => !hidden && look().catch(() => {}))
  signal.addEventListener('abort', () => dialog.close())
  open()
  await dialog.closed
  stopWatching()
  signal.throwIfAborted()
  return paid
}
