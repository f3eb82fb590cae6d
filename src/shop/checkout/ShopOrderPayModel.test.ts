import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { apiGet, recordsOf } from '../../api'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { layerStack } from '../../ui/layers/LayerStack'
import { toasts } from '../../ui/overlays/toast'
import { ShopOrder } from '../orders/ShopOrder'
import { OrderDetailPage } from '../pages'
import { ShopOrderPayModel } from './ShopOrderPayModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

vi.stubGlobal('document', new EventTarget())

const standIn = serveRequests()

beforeEach(async () => {
  vi.mocked(openPage).mockClear()
  await beginUserSession(await standIn.token())
})
afterEach(() => layerStack.set([]))

/** The page for the newest sample order in this state, which the checkout said would cost so much. */
async function openFor(state: number, amount = '199.9') {
  const [order] = recordsOf(await apiGet('veridaza/order/orderlist', { state, page: 1 }), ShopOrder)
  return new ShopOrderPayModel(testPage({ orderNo: order!.order_no, amount, goods: [] }))
}

const askedPayments = () => standIn.requests('user/wxpay')

test.each([
  ['199.9', '199.9', 1],
  ['249.9', '199.90', 0],
])('of %s yuan the order wants %s, for which %i payments are asked', async (shown, due, payments) => {
  const model = await openFor(0, shown)
  await standIn.fail({ path: 'user/wxpay', kind: 'answer', code: 0 })
  await model.pay()
  expect(model.amount).toBe(due)
  expect(await askedPayments()).toHaveLength(payments)
})

test('an order whose time has run out while the page was open is not paid', async () => {
  const model = await openFor(0)
  await standIn.otherSide('指夹血氧仪', '付款超时')
  await model.pay()
  expect(toasts.current()?.text).toBe('订单已失效，无法支付')
  expect(openPage).not.toHaveBeenCalled()
  expect(model.isCancelled).toBe(true)
})

test('an order that was paid meanwhile takes the place of its payment', async () => {
  const model = await openFor(1, '25.5')
  const { orderNo } = model.args
  await model.pay()
  expect(openPage).toHaveBeenCalledExactlyOnceWith(OrderDetailPage, { orderNo }, { replace: model.page })
  expect(await askedPayments()).toEqual([])
})
