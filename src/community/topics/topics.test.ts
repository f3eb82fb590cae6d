import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { LoginPage } from '../../navigation/appPages'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { beginUserSession, endSession } from '../../session/session'
import type { Overlay } from '../../ui/overlays/overlay'
import { toasts } from '../../ui/overlays/toast'
import { showChoices } from '../../ui/pickers/chooseFromSheet'
import { PostArticlePage } from '../pages'
import { TopicDetailModel } from './TopicDetailModel'
import type { TopicInfo } from './TopicInfo'
import { TopicListModel } from './TopicListModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
vi.mock(import('../../ui/pickers/chooseFromSheet'), async (original) => ({
  ...(await original()),
  showChoices: vi.fn(),
}))

const backEnd = serveRequests()

beforeEach(async () => {
  await beginUserSession(await backEnd.token())
})

test('a topic is chosen from the list, or on its own page, and nothing by who comes back from there', async () => {
  const close = vi.fn()
  const list = new TopicListModel(testPage({ chooses: true }, close))
  await list.topics.initData()
  const topic = list.topics.items[1]!
  list.select(topic)
  expect(close).toHaveBeenLastCalledWith(topic)

  close.mockClear()
  await list.open(topic)
  expect(openPage).toHaveBeenLastCalledWith(expect.anything(), { topicId: 2, chooses: true })
  expect(close).not.toHaveBeenCalled()
  vi.mocked(openPage).mockResolvedValueOnce({ topic })
  await list.open(topic)
  expect(close).toHaveBeenLastCalledWith(topic)
})

test('a topic that has ended says so, and can be tried again', async () => {
  const close = vi.fn<(result?: { topic?: TopicInfo }) => void>()
  const page = new TopicDetailModel(testPage({ topicId: 1, chooses: true }, close))
  await backEnd.fail({
    kind: 'answer',
    path: 'social/content/topicdetail',
    code: 0,
    message: '已结束',
    times: 1,
  })
  page.start()
  await vi.waitFor(() => expect(page.topic.viewState).toBe('error'))
  expect(toasts.current()?.text).toBe('已结束')
  page.participate()
  expect(close).toHaveBeenLastCalledWith({ topic: undefined })

  page.start()
  await vi.waitFor(() => expect(page.topic.viewState).toBe('idle'))
  page.participate()
  expect(close.mock.lastCall?.[0]?.topic?.title).toBe('我的第一百次呼吸训练')
})

test('who wants to write for a topic logs in first', () => {
  endSession()
  new TopicDetailModel(testPage({ topicId: 2, chooses: false })).participate()
  expect(openPage).toHaveBeenLastCalledWith(LoginPage)
})

test('whoever is quicker than the topic writes for it all the same', async () => {
  const page = new TopicDetailModel(testPage({ topicId: 2, chooses: false }))
  page.start()
  page.participate()
  await vi.waitFor(() => expect(page.topic.viewState).toBe('idle'))
  vi.mocked(showChoices).mock.lastCall![1]('发文章', {} as Overlay<string>)
  expect(openPage).toHaveBeenLastCalledWith(PostArticlePage, { topic: page.topic.record })
})
