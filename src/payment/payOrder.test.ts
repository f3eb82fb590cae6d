import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../standin/testing'
import { GivenUp } from '../platform/GivenUp'
import { UserError } from '../platform/UserError'
import { layerStack } from '../ui/layers/LayerStack'
import { showAppDialog } from '../ui/overlays/appDialog'
import type { Overlay } from '../ui/overlays/overlay'
import { toasts } from '../ui/overlays/toast'
import { payFromSheet } from './payFromSheet'
import { type Payment, payOrder } from './payOrder'

vi.mock(import('../ui/overlays/appDialog'), { spy: true })

const standIn = serveRequests()
const openWindow = vi.fn()
const page = Object.assign(new EventTarget(), { hidden: false })
const isPaid = vi.fn<Payment['isPaid']>()
const { signal } = new AbortController()

beforeEach(() => {
  vi.stubGlobal('window', { open: openWindow })
  vi.stubGlobal('document', page)
  vi.mocked(showAppDialog).mockClear()
  openWindow.mockClear()
  isPaid.mockReset().mockResolvedValue(false)
})

afterEach(() => layerStack.set([]))

const answerPayments = (data: unknown, times = 1) =>
  standIn.fail({ path: 'user/', kind: 'answer', code: 1, data, times })

const pay = (more: Partial<Payment> = {}) =>
  payOrder({ method: 'wechat', orderNo: '42', isPaid, signal, ...more })

/** Begins a payment and answers its dialog once that shows. */
async function begin(more?: Partial<Payment>) {
  await answerPayments('/h5/pay/wechat/42')
  const paid = pay(more)
  await vi.waitFor(() => expect(showAppDialog).toHaveBeenCalled())
  const { onConfirm } = vi.mocked(showAppDialog).mock.lastCall![0]
  const dialog = layerStack.top as Overlay
  return { paid, dialog, done: () => onConfirm!(dialog) }
}

test.each<[string, Partial<Payment>, string, object]>([
  ['WeChat', {}, 'user/wxpay/wxpay', { order_no: '42' }],
  ['WeChat for a consultation', { wechatKey: 'orderno' }, 'user/wxpay/wxpay', { orderno: '42' }],
  ['Alipay', { method: 'alipay', wechatKey: 'orderno' }, 'user/alipay/alipay', { order_no: '42' }],
])('%s is asked for under its own name', async (_, payment, path, data) => {
  await standIn.fail({ path, kind: 'answer', code: 0, message: '订单已失效', times: 1 })
  expect(await pay(payment)).toBe(false)
  expect(await standIn.requests('user/')).toMatchObject([{ path, data }])
  expect(toasts.current()?.text).toBe('订单已失效')
})

test.each([
  ['the address itself', '/h5/pay/wechat/42', 'http://localhost/h5/pay/wechat/42'],
  ['an address in an object', { url: 'https://pay.example/42' }, 'https://pay.example/42'],
  ['a script', 'javascript:alert(1)', undefined],
  ['nothing', undefined, undefined],
])('an answer with %s', async (_, data, opened) => {
  await answerPayments(data)
  const paid = pay()
  await vi.waitFor(() => expect(showAppDialog).toHaveBeenCalledOnce())
  expect(openWindow.mock.calls.map(([address]) => address)).toEqual(opened ? [opened] : [])
  if (!opened) {
    expect(vi.mocked(showAppDialog).mock.lastCall![0].message).toContain('请在手机应用中完成支付')
    expect(await paid).toBe(false)
  }
})

test('only the order itself says that it is paid, on return to the app or when the user says so', async () => {
  const { paid, dialog, done } = await begin()
  done()
  await vi.waitFor(() => expect(toasts.current()?.text).toBe('尚未收到支付结果，请稍后再试'))
  isPaid.mockRejectedValueOnce(new UserError('网络不可用'))
  done()
  await vi.waitFor(() => expect(toasts.current()?.text).toBe('网络不可用'))
  expect(dialog.isOpen).toBe(true)

  isPaid.mockResolvedValue(true)
  page.dispatchEvent(new Event('visibilitychange'))
  expect(await paid).toBe(true)
  expect(dialog.isOpen).toBe(false)
})

test('who leaves the dialog has not paid, and nobody asks on their return', async () => {
  const { paid, dialog } = await begin()
  dialog.back()
  expect(await paid).toBe(false)
  page.dispatchEvent(new Event('visibilitychange'))
  expect(isPaid).not.toHaveBeenCalled()
})

test('a closed page waits for nothing', async () => {
  const closing = new AbortController()
  const { paid, dialog } = await begin({ signal: closing.signal })
  closing.abort(new GivenUp())
  await expect(paid).rejects.toThrow(GivenUp)
  expect(dialog.isOpen).toBe(false)
})

test('who stops waiting and taps again asks for no second payment', async () => {
  await standIn.fail({ path: 'user/', kind: 'delay', delay: 50, times: 1 })
  await answerPayments('/h5/pay/wechat/42', 2)
  const givenUp = pay()
  layerStack.top!.back()
  pay()
  await expect(givenUp).rejects.toThrow(GivenUp)
  await vi.waitFor(() => expect(showAppDialog).toHaveBeenCalledOnce())
  expect(await standIn.requests('user/')).toHaveLength(1)
})

test.each([
  [true, 0],
  [false, 1],
])('an order that was paid meanwhile (%s) asks for %i payments from its list', async (wasPaid, payments) => {
  isPaid.mockResolvedValue(wasPaid)
  const paid = payFromSheet({ orderNo: '42', isPaid, signal })
  const sheet = layerStack.top as Overlay<string>
  sheet.close('支付宝支付')
  expect(await paid).toBe(true)
  expect(await standIn.requests('user/alipay')).toHaveLength(payments)
})
