import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { openPage } from '../../navigation/navigator'
import { beginUserSession } from '../../session/session'
import { AfterSaleModel } from './AfterSaleModel'

vi.mock('../../navigation/navigator')

const standIn = serveRequests()

beforeEach(async () => beginUserSession(await standIn.token()))

const settled = (model: AfterSaleModel) =>
  vi.waitFor(() => expect(model.lists[model.tab]!.viewState).not.toBe('busy'))

test('each tab asks for its own records, and offers none of them while it asks again', async () => {
  const model = new AfterSaleModel()
  for (const tab of [0, 1, 2, 0]) {
    model.show(tab)
    expect(model.lists[tab]!.viewState).toBe('busy')
    await settled(model)
  }
  const asked = await standIn.requests('veridaza/tuihuan/gettuihuanlist')
  expect(asked.map(({ data }) => data)).toEqual([3, 1, 2, 3].map((status) => ({ status })))

  const [record] = model.lists[0]!.items
  vi.mocked(openPage).mockResolvedValueOnce(undefined)
  await model.apply(record!, 1)
  expect(model.lists[0]!.viewState).toBe('idle')
  vi.mocked(openPage).mockResolvedValueOnce(true)
  await model.apply(record!, 1)
  expect(model.lists[0]!.viewState).toBe('busy')
  await settled(model)
  expect(model.lists[0]!.items).toContainEqual(record)
})

test('an invoice that was asked for shows at once', async () => {
  const model = new AfterSaleModel()
  await model.comeIntoView()
  const record = model.lists[0]!.items.find(({ kaipiao }) => kaipiao === '申请开票')!
  vi.mocked(openPage).mockResolvedValueOnce(true)
  await model.requestInvoice(record)
  expect(openPage).toHaveBeenLastCalledWith(expect.objectContaining({ name: 'ShopOrderInvoicePage' }), {
    id: record.id,
    amount: record.price,
  })
  expect(model.lists[0]!.items.find(({ id }) => id === record.id)!.kaipiao).toBe('开票中')
})
