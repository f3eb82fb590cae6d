import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { GeneralWebPage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { toasts } from '../../ui/overlays/toast'
import { chooseBelow } from '../../ui/pickers/chooseBelow'
import { TribePage } from '../pages'
import { TribeCategoryModel } from './TribeCategoryModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
vi.mock(import('../../ui/pickers/chooseBelow'))

const standIn = serveRequests()
const LIST = 'tribe/app/tribelist'

beforeEach(async () => {
  vi.mocked(openPage).mockReset()
  await beginUserSession(await standIn.token())
})

const newPage = () => new TribeCategoryModel(testPage({ initialTab: 0 }))

function chooseOrder(model: TribeCategoryModel, name: string) {
  vi.mocked(chooseBelow).mockImplementationOnce(async (orders, { titleOf }) =>
    orders.find((order) => titleOf(order) === name),
  )
  return model.chooseOrder({} as Element)
}

test('no list keeps tribes in an order that was given up, whatever becomes of the new one', async () => {
  const model = newPage()
  const [all, joined] = model.lists
  const titles = () => all!.items.map(({ title }) => title)
  model.start()
  await vi.waitFor(() => expect(titles()).toHaveLength(6))
  model.show(1)
  await vi.waitFor(() => expect(joined!.items).not.toEqual([]))

  await standIn.fail({ kind: 'answer', path: LIST, code: 0, message: '系统维护中', times: 1 })
  await chooseOrder(model, '成员数')
  await vi.waitFor(() => expect(joined).toMatchObject({ viewState: 'error', items: [] }))
  expect(toasts.current()?.text).toBe('系统维护中')

  model.show(0)
  expect(titles()).toEqual([])
  await vi.waitFor(() => expect(titles()[0]).toBe('戒烟同行'))
  expect((await standIn.requests(LIST)).at(-1)?.data).toMatchObject({
    type: 1,
    order_filed: 'member_count',
    order_value: 'desc',
  })
})

test.each([
  [
    'https://example.org/a?tribe_id=5',
    [GeneralWebPage, { url: 'https://example.org/a?tribe_id=5', title: '活动' }],
  ],
  ['Tovu://tribe/detail?from=2&tribe_id=305', [TribePage, { tribeId: 305 }]],
  ['tovu://tribe/detail?tribe_id=305x', undefined],
  ['Tovu://tribe/detail', undefined],
  ['', undefined],
])('a banner with the link "%s"', (link, opened) => {
  newPage().openBanner({ ad_associate_url: link, ad_description: '活动', image: '' })
  expect(vi.mocked(openPage).mock.lastCall).toEqual(opened)
})
