import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { LoginPage } from '../../navigation/appPages'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { beginUserSession, endSession } from '../../session/session'
import { userCenter } from '../../session/UserCenterModel'
import { askUser } from '../../ui/overlays/appDialog'
import type { Overlay } from '../../ui/overlays/overlay'
import { toasts } from '../../ui/overlays/toast'
import { settleDoubts } from '../checkout/ordersInDoubt'
import { OrderDetailPage, OrdersPage } from '../pages'
import { PointsGoodsDetailModel } from './PointsGoodsDetailModel'
import { showBeanPaySheet } from './showBeanPaySheet'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
vi.mock(import('../../ui/overlays/appDialog'), async (original) => ({
  ...(await original()),
  askUser: vi.fn(),
}))
vi.mock(import('./showBeanPaySheet'), () => ({ showBeanPaySheet: vi.fn() }))

const standIn = serveRequests()
const SUBMIT = 'veridaza/ordervirtual/ordervirtualsubmit'
const [SHIPPED, CARD] = ['17', '19']

beforeEach(async () => {
  vi.clearAllMocks()
  vi.stubGlobal('navigator', { onLine: true })
  await beginUserSession(await standIn.token())
  await userCenter.load()
  settleDoubts()
})

async function openGoods(id: string) {
  const model = new PointsGoodsDetailModel(testPage({ id }))
  await model.goods.load()
  return model
}

/** The sheet on which a card is paid. */
async function openSheet() {
  const model = await openGoods(CARD)
  model.exchange()
  const onPay = vi.mocked(showBeanPaySheet).mock.lastCall![1]
  const sheet = { close: vi.fn() as Overlay['close'] } as Overlay
  return { sheet, pay: async () => onPay(sheet) }
}

test('who is not logged in sees what beans buy, and logs in to get it', async () => {
  endSession()
  const model = new PointsGoodsDetailModel(testPage({ id: CARD }))
  model.start()
  await vi.waitFor(() => expect(model.goods.record).toBeDefined())
  expect(model.mayExchange).toBe(true)
  expect(openPage).not.toHaveBeenCalled()
  model.exchange()
  expect(vi.mocked(openPage).mock.calls).toEqual([[LoginPage]])
  expect(showBeanPaySheet).not.toHaveBeenCalled()
})

test('a privileged account gets nothing for beans', async () => {
  for (const id of [SHIPPED, CARD]) {
    const model = await openGoods(id)
    userCenter.setUser({ ...userCenter.currentUser!, shop_status: 2 })
    model.exchange()
    expect(toasts.current()?.text).toBe('特权账号无法兑换')
  }
  expect(openPage).not.toHaveBeenCalled()
  expect(showBeanPaySheet).not.toHaveBeenCalled()
})

test.each([
  [{ code: 1, data: '2026' }, '兑换成功，等待发货', [OrderDetailPage, { orderNo: '2026' }]],
  [{ code: 1 }, '兑换成功，等待发货', [OrdersPage, { tab: 0 }]],
  [{ code: 2 }, '下单成功', undefined],
  [{ code: 0, message: '已兑完' }, '已兑完', undefined],
  [{ code: 0, message: '' }, '错误', undefined],
])('a payment answered with %j says %s', async (answer, text, opened) => {
  const { sheet, pay } = await openSheet()
  await standIn.fail({ kind: 'answer', path: SUBMIT, times: 1, ...answer })
  await pay()
  expect(toasts.current()?.text).toBe(text)
  expect(vi.mocked(openPage).mock.lastCall).toEqual(opened)
  expect(sheet.close).toHaveBeenCalledTimes(answer.code ? 1 : 0)
})

test('a sale that has ended while the sheet was open takes no more beans than it showed', async () => {
  const { sheet, pay } = await openSheet()
  const dearer = { id: 19, type: 2, title: '视频会员', integral: '90', original_price: '0' }
  await standIn.fail({
    path: 'veridaza/productvirtual/details',
    kind: 'answer',
    code: 1,
    data: dearer,
    times: 2,
  })
  await pay()
  expect(toasts.current()?.text).toBe('应付金额为90呼吸豆，请确认后再支付')
  expect(await standIn.requests(SUBMIT)).toEqual([])
  expect(sheet.close).not.toHaveBeenCalled()
  await pay()
  expect(await standIn.requests(SUBMIT)).toHaveLength(1)
})

test('beans whose payment may have arrived are not paid again before the user has seen their orders', async () => {
  const { sheet, pay } = await openSheet()
  await standIn.fail({ kind: 'status', path: SUBMIT, status: 502, times: 1 })
  await Promise.all([pay(), pay()])
  await pay()
  expect(askUser).toHaveBeenCalledTimes(2)
  expect(await standIn.requests(SUBMIT)).toHaveLength(1)

  vi.mocked(askUser).mockResolvedValueOnce(true)
  vi.mocked(openPage).mockImplementationOnce(async () => settleDoubts())
  await pay()
  expect(openPage).toHaveBeenCalledExactlyOnceWith(OrdersPage, { tab: 0 })
  await pay()
  expect(await standIn.requests(SUBMIT)).toHaveLength(2)
  expect(sheet.close).toHaveBeenCalledOnce()
})

test('without a network nothing can have been ordered', async () => {
  const { pay } = await openSheet()
  vi.stubGlobal('navigator', { onLine: false })
  await pay()
  expect(toasts.current()?.text).toBe('网络请求错误')
  expect(askUser).not.toHaveBeenCalled()
})
