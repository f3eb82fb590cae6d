import { html } from 'hono/html'
import type { Api } from '../../api'
import { text } from '../../fields'
import { webPage } from '../../media/webPages'
import { fail, ok } from '../../reply'
import type { State } from '../../state'

const methods = { wechat: '微信', alipay: '支付宝' }

/** What asks for a payment gets the address of a page on which the user pays: as it is, or as the "url" of an object. */
export function paymentRoutes(api: Api): void {
  const { state } = api
  const request = (number: string, method: keyof typeof methods, answer: (address: string) => unknown) => {
    const payment = state.payments.get(number)
    if (!payment) return fail('订单不存在')
    if (!payment.isOpen()) return fail('订单已失效，无法支付')
    return ok(answer(`/h5/pay/${method}/${number}`))
  }
  api.post('user/wxpay/wxpay', ({ data }) =>
    request(text(data.order_no ?? data.orderno), 'wechat', (address) => address),
  )
  api.post('user/alipay/alipay', ({ data }) => request(text(data.order_no), 'alipay', (url) => ({ url })))
}

/** The payment service's own page, which opens in a window of its own. */
export function paymentPage(state: State, method: string, number: string): Response {
  const payment = state.payments.get(number)
  const name = methods[method as keyof typeof methods]
  if (!payment || !name) return webPage('支付', '<p>订单不存在</p>')
  const body = html`<h1>${name}支付</h1>
<p>${payment.title}</p>
<p><strong>￥${payment.amount.toFixed(2)}</strong></p>
<p id="result" role="status"></p>
<button onclick="pay()">支付成功</button>
<button onclick="leave()">取消</button>
<script>
  // A window that the user opened by hand stays.
  function leave() {
    close()
    show('您可以关闭此页面，返回应用')
  }
  const show = (text) => { document.getElementById('result').textContent = text }
  async function pay() {
    const { error } = await (await fetch('', { method: 'POST' })).json()
    if (error) show(error)
    else leave()
  }
</script>`
  return webPage(`${name}支付`, String(body))
}

/** Answers why it was refused, if it was. */
export function pay(state: State, method: string, number: string): { error?: string } {
  const payment = state.payments.get(number)
  if (!payment?.isOpen()) return { error: '订单已失效，无法支付' }
  payment.pay(methods[method as keyof typeof methods])
  return {}
}
