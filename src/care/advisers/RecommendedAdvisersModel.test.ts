import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { clearTrends } from '../../session/news'
import { beginUserSession } from '../../session/session'
import { toasts } from '../../ui/overlays/toast'
import { headingAt, RecommendedAdvisersModel } from './RecommendedAdvisersModel'

const standIn = serveRequests()
const KNOWN = 'thirdproduct/tribe-user/often-used'
const OTHERS = 'thirdproduct/tribe-user/recommend'

beforeEach(async () => {
  await beginUserSession(await standIn.token())
})

async function load() {
  const { list } = new RecommendedAdvisersModel(testPage())
  await list.initData()
  return list
}

const headings = ({ items }: Awaited<ReturnType<typeof load>>) => items.map((_, at) => headingAt(items, at))

test('known advisers come first, under a heading of their own', async () => {
  const all = headings(await load())
  expect(all[0]).toBe('可咨询的顾问')
  expect(all.slice(1).filter(Boolean)).toEqual(['为您推荐的顾问'])
})

test('where one half fails the other one is shown, and never an empty list', async () => {
  await standIn.fail({ path: KNOWN, kind: 'answer', code: 0, message: '服务繁忙' })
  const list = await load()
  expect(headings(list).slice(0, 2)).toEqual(['为您推荐的顾问', undefined])
  expect(toasts.current()?.text).toBe('服务繁忙')

  await standIn.fail({ path: OTHERS, kind: 'answer', code: 1, data: { data: [] } })
  expect((await load()).viewState).toBe('error')
})

test('who comes back from a tribe is told no longer of what was new in it', async () => {
  const model = new RecommendedAdvisersModel(testPage())
  await model.list.initData()
  const at = model.list.items.findIndex(({ tribe }) => tribe.trend_count > 0)
  const { id } = model.list.items[at]!.tribe
  await clearTrends('trend_tribe_joined', id)
  model.uncovered()
  await vi.waitFor(() => expect(model.list.items[at]?.tribe).toMatchObject({ id, trend_count: 0 }))
})
