import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { layerStack } from '../../ui/layers/LayerStack'
import { Overlay } from '../../ui/overlays/overlay'
import { toasts } from '../../ui/overlays/toast'
import type { AdviserServiceKind } from '../adviserServices'
import { TribeInfo } from '../tribes/TribeInfo'
import { AdviserServiceEntryModel } from './AdviserServiceEntryModel'
import { ServiceDescriptionModel } from './ServiceDescriptionModel'
import { showPurchaseNotice } from './showPurchaseNotice'
import { showPurchaseSheet } from './showPurchaseSheet'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
vi.mock(import('./showPurchaseNotice'), () => ({ showPurchaseNotice: vi.fn() }))
vi.mock(import('./showPurchaseSheet'), () => ({ showPurchaseSheet: vi.fn() }))

const standIn = serveRequests()
const ORDER = 'thirdproduct/tribe-user/item-purchase'
const CHECK = 'thirdproduct/tribe-user/item-info'
const tribe = TribeInfo.fromJson({ id: 301, doctor: { name: '王建国' } })

beforeEach(async () => {
  vi.clearAllMocks()
  await beginUserSession(await standIn.token())
})

/** An overlay that is open. */
function opened() {
  const overlay = new Overlay(() => null, {})
  layerStack.add(overlay)
  return overlay
}

/** Takes the largest amount on the sheet of a page. */
async function buyLargest(model: ServiceDescriptionModel | AdviserServiceEntryModel) {
  model.start()
  await vi.waitFor(() => expect(model.viewState).toBe('idle'))
  model.showOffers()
  const [items, , onBuy] = vi.mocked(showPurchaseSheet).mock.lastCall!
  const sheet = opened()
  await onBuy(items.at(-1)!, sheet)
  return sheet
}

const describe = (kind: AdviserServiceKind, price: number) =>
  new ServiceDescriptionModel(testPage({ kind, tribe, price }))

const enter = (kind: AdviserServiceKind) =>
  new AdviserServiceEntryModel(testPage({ kind, tribeId: 301, adviserName: '王建国' }))

test.each([
  ['its description', () => describe('reportReading', 19.9), 3],
  ['the chat', () => enter('reportReading'), 1],
])('readings bought from %s are paid at once', async (_, open, service) => {
  const sheet = await buyLargest(open())
  expect(showPurchaseNotice).not.toHaveBeenCalled()
  const [, payment] = vi.mocked(openPage).mock.lastCall!
  expect(payment).toEqual({ orderNo: expect.any(String), tribeId: 301, total: '88.0', service })
  expect(sheet.isOpen).toBe(false)
})

test('guidance is ordered once, and only after the notice', async () => {
  const sheet = await buyLargest(describe('healthAdvice', 49))
  const [adviser, onBuy] = vi.mocked(showPurchaseNotice).mock.lastCall!
  expect(adviser).toBe('王建国')
  expect(await standIn.requests(ORDER)).toEqual([])

  const notice = opened()
  await Promise.all([onBuy(notice), onBuy(notice)])
  expect(await standIn.requests(ORDER)).toMatchObject([{ data: { tribe_item_id: 3012 } }])
  expect(vi.mocked(openPage).mock.calls).toMatchObject([[{}, { total: '399.0', service: 4 }]])
  expect([sheet.isOpen, notice.isOpen]).toEqual([false, false])
})

test('a service whose order got no answer is ordered once, and the next try leads to its payment', async () => {
  standIn.loseAnswer(ORDER)
  await buyLargest(describe('reportReading', 19.9))
  expect(openPage).not.toHaveBeenCalled()
  await buyLargest(enter('reportReading'))
  expect(await standIn.requests(ORDER)).toHaveLength(1)
  expect(openPage).toHaveBeenCalledOnce()
})

test.each([
  [
    'a refusal',
    { code: 1, data: { allow_purchase: 0, deny_msg: '已售完', service_keyword: 'report_advice' } },
    '已售完',
  ],
  ['a failure', { code: 0, message: '服务繁忙' }, '服务繁忙'],
  ['an answer that says nothing', { code: 1, data: {} }, '数据返回错误，请重试！'],
])('%s of the check is no permission', async (_, answer, told) => {
  await standIn.fail({ path: CHECK, kind: 'answer', times: 1, ...answer })
  const sheet = await buyLargest(describe('reportReading', 19.9))
  expect(toasts.current()?.text).toBe(told)
  expect(await standIn.requests(ORDER)).toEqual([])
  expect(sheet.isOpen).toBe(true)
})

test('of items with the price that the user came for the largest amount counts', async () => {
  const items = [
    [3, 60, '199'],
    [2, 30, '99'],
    [1, 10, '99.00'],
  ].map(([id, total_int, price]) => ({ id, total_int, price }))
  await standIn.fail({
    path: 'thirdproduct/tribe-user/item-list',
    kind: 'answer',
    code: 1,
    data: { data: items },
  })
  const model = describe('healthAdvice', 99)
  model.start()
  await vi.waitFor(() => expect(model.current?.id).toBe(2))
})
