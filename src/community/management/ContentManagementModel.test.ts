import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { emptyUserInfo } from '../../session/records/UserInfo'
import { beginUserSession } from '../../session/session'
import { toasts } from '../../ui/overlays/toast'
import { toggleFavourite } from '../content/actions'
import { ContentType } from '../content/CommunityContent'
import { MyQuestionListModel, QuestionType } from '../questions/MyQuestionListModel'
import { CollectedContent, shownAuthor } from './CollectedContent'
import { ContentManagementModel } from './ContentManagementModel'

const standIn = serveRequests()

beforeEach(async () => {
  await beginUserSession(await standIn.token())
})

async function openTab(tab: number) {
  const model = new ContentManagementModel(testPage({ tab }))
  model.start()
  const list = [model.published, undefined, model.favourites, model.drafts][tab]!
  await vi.waitFor(() => expect(list.viewState).not.toBe('busy'))
  return model
}

test('a draft that is published moves to what the user has published, where that was loaded already', async () => {
  const model = await openTab(0)
  const published = model.published.items.length
  model.show(3)
  await vi.waitFor(() => expect(model.drafts.items).not.toEqual([]))
  const draft = model.drafts.items.find(({ title }) => title === '楼梯测试')!
  await model.publish(draft)
  expect(toasts.current()?.text).toBe('成功')
  expect(model.tab).toBe(0)
  await vi.waitFor(() => expect(model.published.items).toHaveLength(published + 1))
  await vi.waitFor(() => expect(model.drafts.items.map(({ id }) => id)).not.toContain(draft.id))
  const [sent] = await standIn.requests('social/content/contentupdate')
  expect(sent?.data).toMatchObject({ title: draft.title, introtext: draft.fulltext, catid: '8', state: '6' })
})

test.each([
  [{ is_original: 0, metadata: {} }, '请填写转载链接地址(url)或来源'],
  [{ is_original: 0, metadata: { reprint_url: '' } }, '请填写转载链接地址(url)或来源'],
  [{ is_original: 0, metadata: { reprint_url: '健康报' } }, '成功'],
  [{ is_original: 1, metadata: {} }, '成功'],
])('publishing a draft with %j says "%s"', async (origin, text) => {
  const model = await openTab(3)
  await model.publish({ ...model.drafts.items[0]!, ...origin })
  expect(toasts.current()?.text).toBe(text)
  expect(await standIn.requests('social/content/contentupdate')).toHaveLength(text === '成功' ? 1 : 0)
})

test('a favourite that is taken out stays until the list loads anew, unless that was refused', async () => {
  const ids = [2003, 2004]
  for (const id of ids) await toggleFavourite({ id, shoucang: 0 }, 1)
  const model = await openTab(2)
  const kept = () => model.favourites.items.map(({ content }) => content.shoucang)
  await model.toggleFavourite(model.favourites.items[0]!)
  expect(toasts.current()?.text).toBe('收藏已取消')
  expect(kept()).toEqual([0, 1])
  await standIn.fail({ kind: 'answer', path: 'social/content/shoucang', code: 0, message: '', times: 1 })
  await model.toggleFavourite(model.favourites.items[0]!)
  expect(kept()).toEqual([0, 1])
  await model.toggleFavourite(model.favourites.items[0]!)
  expect(toasts.current()?.text).toBe('已收藏')
  expect(kept()).toEqual([1, 1])
})

test('what was kept on another page is there when the user is back', async () => {
  const model = await openTab(2)
  expect(model.favourites.items).toEqual([])
  await toggleFavourite({ id: 2003, shoucang: 0 }, 1)
  model.seenAgain()
  await vi.waitFor(() => expect(model.favourites.items).toHaveLength(1))
})

test('a favourite question that was answered meanwhile says so when the user is back', async () => {
  const own = new MyQuestionListModel({ tribeId: '0', type: QuestionType.waiting, isUser: true })
  await own.initData()
  const title = '吸入器用完要漱口吗？'
  const { content_id = 0 } = own.items.find(({ content }) => content?.title === title)!
  await toggleFavourite({ id: content_id, shoucang: 0 }, ContentType.question)
  const model = await openTab(2)
  const question = () => model.favourites.items[0]?.question
  expect(question()?.answer_time).toBeUndefined()
  await standIn.otherSide(title, '回答', '要漱口。')
  model.seenAgain()
  await vi.waitFor(() => expect(question()?.answer_time).toBeDefined())
  expect(question()?.answer).toBeUndefined()
  await standIn.otherSide(title, '通过')
  model.seenAgain()
  await vi.waitFor(() => expect(question()?.answer).toBe('要漱口。'))
})

const author = { id: '7', nickname: '小满' }
const question = { user_id: 7, anonymous: 1 }

test.each([
  [{ content: { type: 1 }, author }, 1, { name: '小满', userId: 7 }],
  [{ content: { type: 1 }, author: { ...author, cancel: 2 } }, 1, { name: '已重置' }],
  [{ content: { type: 3 }, author, question: { ...question, anonymous: 0 } }, 1, { name: '小满', userId: 7 }],
  [{ content: { type: 3 }, author, question }, 1, { name: '匿名提问', user: emptyUserInfo() }],
  // Their own question the user may know.
  [{ content: { type: 3 }, author, question }, 7, { name: '小满', userId: 7 }],
])('above the favourite %j the user %i sees %j', (favourite, viewer, expected) => {
  const shown = shownAuthor(CollectedContent.fromJson(favourite), viewer)
  expect(shown).toEqual({ user: expect.anything(), userId: undefined, ...expected })
})
