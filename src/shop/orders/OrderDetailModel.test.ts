import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { apiGet, recordsOf } from '../../api'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { layerStack } from '../../ui/layers/LayerStack'
import { OrderDetailModel } from './OrderDetailModel'
import { orderStatus } from './orderStatus'
import { ShopOrder } from './ShopOrder'

const standIn = serveRequests()
const REWARD = 'veridaza/order/getorderreward'
let model: OrderDetailModel

beforeEach(async () => {
  vi.stubGlobal('document', new EventTarget())
  await beginUserSession(await standIn.token())
})

afterEach(() => {
  model.dispose()
  layerStack.set([])
})

/** The page of the order with these goods, loaded. */
async function open(goods: string, isCurrent = true) {
  const orders = recordsOf(
    await apiGet('veridaza/order/orderlist', { uid: '0', state: '', page: 1 }),
    ShopOrder,
  )
  const found = orders.find(({ orederitems: [item] }) =>
    (item?.veridazaItem ?? item?.veridazaVirtualItem)?.title?.includes(goods),
  )!
  const page = Object.assign(testPage<{ orderNo: string }, void>({ orderNo: found.order_no }), { isCurrent })
  model = new OrderDetailModel(page)
  await model.load()
  return page
}

test('a reward waits for who has gone on to another page, and comes once', async () => {
  const page = await open('智能呼吸训练器', false)
  expect(layerStack.layers).toEqual([])

  page.isCurrent = true
  model.uncovered()
  await model.load()
  expect(layerStack.layers).toHaveLength(1)
  layerStack.set([])
  await Promise.resolve()
  model.uncovered()
  expect(layerStack.layers).toEqual([])
})

test('a reward that the back end marks with a text is none', async () => {
  await standIn.fail({
    path: REWARD,
    kind: 'answer',
    code: 1,
    data: { is_alert: '1', title: '恭喜' },
    times: 1,
  })
  await open('智能呼吸训练器')
  expect(await standIn.requests(REWARD)).toHaveLength(1)
  expect(layerStack.layers).toEqual([])
})

test('goods that come at once have no such reward', async () => {
  await open('视频会员')
  expect(await standIn.requests(REWARD)).toEqual([])
})

test('a parcel is received once, however often that is tapped', async () => {
  await open('峰流速仪')
  await Promise.all([model.act(), model.act()])
  expect(orderStatus(model.order.record!)).toMatchObject({ title: '已完成', action: '评价' })
  expect(await standIn.requests('veridaza/order/confirmgoods')).toHaveLength(1)
  await vi.waitFor(async () => expect(await standIn.requests(REWARD)).toHaveLength(2))
})

test('a parcel whose receipt the shop knows of, though the answer was lost, has been received', async () => {
  await open('峰流速仪')
  standIn.loseAnswer('confirmgoods')
  await model.act()
  expect(orderStatus(model.order.record!).title).toBe('已完成')
})
