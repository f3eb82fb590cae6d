import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { openPage } from '../../navigation/navigator'
import { definePage, Page } from '../../navigation/Page'
import { fetchTrend } from '../../session/news'
import { beginUserSession } from '../../session/session'
import { layerStack } from '../../ui/layers/LayerStack'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { toasts } from '../../ui/overlays/toast'
import { shown } from '../../ui/shown'
import { AskQuestionPage, NoticeDetailPage } from '../pages'
import { showNotOpen } from '../questions/showNotOpen'
import { TribePageModel } from './TribePageModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
vi.mock(import('../../ui/overlays/appDialog'), async (original) => ({
  ...(await original()),
  askUser: vi.fn(async () => true),
  showAppDialog: vi.fn(),
}))
vi.mock('../questions/showNotOpen')

const standIn = serveRequests()
const ORDINARY = 302
const PARTNER = 303

beforeEach(async () => {
  vi.clearAllMocks()
  // Other pages have nothing in them.
  vi.mocked(openPage).mockImplementation((definition, ...[args]) => {
    const page = new Page({ ...definition, load: () => new Promise<never>(() => {}) }, args)
    layerStack.add(page)
    return page.closed
  })
  await beginUserSession(await standIn.token())
})
afterEach(() => layerStack.set([]))

async function openTribe(tribeId: number) {
  let model: TribePageModel | undefined
  const definition = definePage<{ tribeId: number }>('TribePage', async () => ({
    default: (page) => {
      model = new TribePageModel(page)
      return shown(model, () => null)
    },
  }))
  layerStack.add(new Page(definition, { tribeId }))
  await vi.waitFor(() => expect(model?.tribe.record).toBeDefined())
  await vi.waitFor(() => expect(model?.contents.viewState).not.toBe('busy'))
  return model!
}

const membership = ({ tribe }: TribePageModel) => [tribe.record?.is_member, tribe.record?.member_count]
const statements = () =>
  vi.mocked(showAppDialog).mock.calls.filter(([{ title }]) => title === '顾问查看报告声明').length

test('who joins is one more member at once, and no longer one when they leave', async () => {
  const model = await openTribe(ORDINARY)
  const [, count = 0] = membership(model)
  await model.join()
  expect(toasts.current()?.text).toBe('加入成功')
  expect(membership(model)).toEqual([1, count + 1])
  await model.leave()
  expect(toasts.current()?.text).toBe('操作成功')
  expect(membership(model)).toEqual([0, count])
})

test('what could not be loaded for either view comes with the membership', async () => {
  await standIn.fail({ kind: 'status', path: 'tribe/content/list', status: 500, times: 2 })
  const model = await openTribe(ORDINARY)
  await vi.waitFor(() =>
    expect([model.contents.viewState, model.posts.viewState]).toEqual(['error', 'error']),
  )
  await model.join()
  await vi.waitFor(() => expect(model.contents.items).not.toHaveLength(0))
  expect(model.posts.items).toHaveLength(0)
  await model.leave()
  await vi.waitFor(() => expect(model.posts.items).not.toHaveLength(0))
})

test.each([
  ['join', 'tribe/member/add', '部落人数已满'],
  ['join', 'tribe/member/add', ''],
  ['leave', 'tribe/member/quit', ''],
] as const)(
  'when the back end refuses to let somebody %s, all stays as it was',
  async (act, path, message) => {
    const model = await openTribe(ORDINARY)
    if (act === 'leave') await model.join()
    const before = membership(model)
    await standIn.fail({ kind: 'answer', path, code: 0, message })
    await model[act]()
    expect(toasts.current()?.text).toBe(message || '出错啦')
    expect(membership(model)).toEqual(before)
  },
)

test.each([
  ['has joined', 1],
  ['was refused', 0],
])('who wants to ask the doctor and %s comes to do so', async (_, code) => {
  const model = await openTribe(ORDINARY)
  if (code === 0) await standIn.fail({ kind: 'answer', path: 'tribe/member/add', code })
  await model.joinFirst(() => model.ask())
  expect(vi.mocked(openPage).mock.calls).toEqual([[AskQuestionPage, { doctorId: expect.any(String) }]])
})

test('nobody asks a doctor who takes no questions, members as little as who joins for that', async () => {
  await standIn.fail({
    kind: 'answer',
    path: 'tribe/info',
    code: 1,
    data: { id: ORDINARY, service_status: 2 },
  })
  const model = await openTribe(ORDINARY)
  await model.joinFirst(() => model.ask())
  expect(openPage).not.toHaveBeenCalled()
  expect(showNotOpen).toHaveBeenCalledOnce()
})

test("members of a partner's tribe are told who sees their reports, each time it has loaded", async () => {
  const model = await openTribe(PARTNER)
  expect(statements()).toBe(0)
  await standIn.fail({ kind: 'answer', path: 'tribe/info', code: 0, times: 1 })
  const letGo = standIn.holdAnswer('tribe/info')
  await model.joinFirst(() => model.ask())
  // They're asking now.
  await letGo()
  expect(statements()).toBe(0)
  layerStack.top!.back()
  expect(statements()).toBe(1)
  openPage(NoticeDetailPage, { activityId: 1 })
  layerStack.top!.back()
  expect(statements()).toBe(1)
  model.openService('reportReading')
  layerStack.top!.back()
  await vi.waitFor(() => expect(statements()).toBe(2))
  await standIn.fail({ kind: 'answer', path: 'tribe/info', code: 0 })
  expect(await model.refresh()).toBe(false)
  await standIn.fail({ kind: 'answer', path: 'tribe/activity/select', code: 0 })
  await model.renewNotices()
  expect(statements()).toBe(2)
})

test('a question asked on another page stands in the list when the user is back, who keeps their place', async () => {
  const model = await openTribe(301)
  await model.contents.loadMore()
  const { length } = model.contents.items
  const loads = async () => (await standIn.requests('tribe/content/list')).length
  const before = await loads()
  openPage(NoticeDetailPage, { activityId: 1 })
  layerStack.top!.back()
  expect(await loads()).toBe(before)
  openPage(AskQuestionPage, { doctorId: '1' })
  layerStack.top!.back()
  await vi.waitFor(async () => expect(await loads()).toBe(before + model.contents.currentPage))
  expect(model.contents.items).toHaveLength(length)
})

test('who waits for an answer sees how far it is, and no list loads as long as nothing has happened', async () => {
  const model = await openTribe(301)
  const loads = async () => (await standIn.requests('tribe/content/list')).length
  const before = await loads()
  const title = '吸入器用完要漱口吗？'
  const question = () => model.contents.items.find((item) => item.title === title)?.question
  await model.seenAgain()
  expect(await loads()).toBe(before)
  for (const [act, answer] of [
    ['回答', undefined],
    ['通过', '要的'],
  ] as const) {
    await standIn.otherSide(title, act, '要的')
    await model.seenAgain()
    await vi.waitFor(() => expect(question()).toMatchObject({ answer_time: expect.any(String), answer }))
  }
})

test('the marks go when the user looks at their questions; one that could not be taken back stays', async () => {
  const count = (trend_count: number) => ({ data: [{ trend_count }] })
  await standIn.fail({ kind: 'answer', path: 'user/trend', code: 1, data: count(-2), times: 3 })
  const model = await openTribe(301)
  await vi.waitFor(() => expect(model.news.counts).toEqual({ questions: -2, reports: -2, health: 0 }))
  await standIn.fail({ kind: 'answer', path: 'user/trend', code: 0, times: 1 })
  model.openQuestions()
  await vi.waitFor(() => expect(model.news.counts).toEqual({ questions: -2, reports: 0, health: 0 }))
})

test('who has opened a tribe is told no longer of what is new in it', async () => {
  const news = () => fetchTrend('trend_tribe_joined', new AbortController().signal, 301)
  expect(await news()).toBeGreaterThan(0)
  await openTribe(301)
  await vi.waitFor(async () => expect(await news()).toBe(0))
})
