import { type ApiResult, apiPost, type JsonObject } from '../api'
import { asObject } from '../api/json'
import { frameAddress } from '../api/webAddress'
import { shared } from '../platform/shared'
import { onVisibilityChange } from '../platform/visibility'
import { showAppDialog } from '../ui/overlays/appDialog'
import { whileLoading } from '../ui/overlays/loading'
import { showFailure, showToast } from '../ui/overlays/toast'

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
 * Has an order paid on the payment service's own page and answers whether that happened. Why it can't be paid the user is
 * told. Where the answer is no they may still pay later, in a window left open: load the order anew before it's paid again.
 */
export async function payOrder(payment: Payment): Promise<boolean> {
  const { method, orderNo, wechatKey = 'order_no', signal } = payment
  const reply = await whileLoading(
    method === 'wechat'
      ? requestPayment('user/wxpay/wxpay', { [wechatKey]: orderNo })
      : requestPayment('user/alipay/alipay', { order_no: orderNo }),
  )
  signal.throwIfAborted()
  if (!reply.ok) {
    showToast(reply.errorMsg || '暂时无法支付，请稍后再试')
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

/** For a price, with its unit, that isn't the one shown until now: nobody pays what they haven't seen. */
export function tellNewPrice(price: string) {
  showToast(`应付金额为${price}，请确认后再支付`, true)
}

let underWay: { request: string; reply: Promise<ApiResult> } | undefined

/** One payment is asked for at a time. Who gave up waiting and taps again gets the answer to their first tap. */
async function requestPayment(path: string, body: JsonObject): Promise<ApiResult> {
  const request = path + JSON.stringify(body)
  while (underWay && underWay.request !== request) await underWay.reply
  underWay ??= {
    request,
    reply: apiPost(path, body).finally(() => {
      underWay = undefined
    }),
  }
  return underWay.reply
}

function addressOfPaymentPage(data: unknown): string | undefined {
  const address = asObject(data)?.url ?? data
  return typeof address === 'string' ? frameAddress(address)?.href : undefined
}

/** The page opens in a window of its own; this one asks the back end whenever the user comes back from it. */
async function waitUntilPaid(address: string, { isPaid, signal }: Payment): Promise<boolean> {
  // Payment services want to know which site sends the user, so unlike elsewhere the referrer goes along.
  const open = () => window.open(address, '_blank', 'noopener')
  let paid = false
  const look = shared(async () => {
    paid = await isPaid()
    if (paid) dialog.close()
  })
  const dialog = showAppDialog({
    title: '支付',
    // The browser refuses the window where the tap was too long ago, and doesn't say so.
    message: '请在新打开的页面中完成支付。\n没有打开？请点击“重新打开”。',
    buttonMode: 2,
    cancelText: '重新打开',
    confirmText: '已完成支付',
    barrierDismissible: false,
    showClose: true,
    onCancel: open,
    onConfirm: async () => {
      try {
        await whileLoading(look())
        if (!paid) showToast('尚未收到支付结果，请稍后再试')
      } catch (error) {
        showFailure(error)
      }
    },
  })
  const stopWatching = onVisibilityChange((hidden) => !hidden && look().catch(() => {}))
  signal.addEventListener('abort', () => dialog.close(), { once: true })
  open()
  await dialog.closed
  stopWatching()
  signal.throwIfAborted()
  if (paid) showToast('支付成功')
  return paid
}
