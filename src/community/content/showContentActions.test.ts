/*
 * Plays the menus of an item, and praise, against a simulated back end, with the sheet, the
 * question and the opening of pages mocked so that each test decides what the user picks. A choice
 * leads to a request, and its success to an event that the feed takes over. The tests therefore
 * look at all three: what was sent, which toast is shown, and which items the feed still holds.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { readUserId } from '../../api/identity'
import { LoginPage } from '../../navigation/appPages'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { beginUserSession, endSession } from '../../session/session'
import { askUser } from '../../ui/overlays/appDialog'
import { toasts } from '../../ui/overlays/toast'
import { chooseFromSheet } from '../../ui/pickers/chooseFromSheet'
import { ContentComplaintPage } from '../pages'
import { TopicDetailModel } from '../topics/TopicDetailModel'
import { togglePraise } from './actions'
import { authorIdOf } from './CommunityContent'
import { showContentActions, showTribeContentActions } from './showContentActions'

// The rest of these modules stays real; only what would open a page or wait for the user is
// replaced.
vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
vi.mock(import('../../ui/overlays/appDialog'), async (original) => ({
  ...(await original()),
  askUser: vi.fn(),
}))
vi.mock(import('../../ui/pickers/chooseFromSheet'), async (original) => ({
  ...(await original()),
  chooseFromSheet: vi.fn(),
}))

const standIn = serveRequests()

beforeEach(async () => {
  await beginUserSession(await standIn.token())
})

/** A feed in which the user, a doctor and others have written. */
async function openFeed() {
  const feed = new TopicDetailModel(testPage({ topicId: 1, chooses: false })).lists[1]!
  await feed.initData()
  // Filters anew at each call, so tests can wait on it until a change has reached the feed.
  const idsBy = (author: number) =>
    feed.items.filter((item) => authorIdOf(item) === author).map(({ id }) => id)
  return { feed, idsBy }
}

/**
 * Serves a single call. Without it the mocked sheet yields undefined, which the menus take as
 * nothing chosen.
 */
const choose = (choice: string) => vi.mocked(chooseFromSheet).mockResolvedValueOnce(choice)

test.each([
  ['屏蔽此类内容', 2],
  ['减少此类内容推荐', 2],
  ['拉黑作者', 1],
])('%s takes it from every list, unless it is refused', async (choice, type) => {
  const { feed, idsBy } = await openFeed()
  // The author needs more than one item here: hiding one must leave the others and blocking must
  // take them all, which is how the last check tells the two apart.
  const content = feed.items.find((item) => idsBy(authorIdOf(item)).length > 1)!
  const author = authorIdOf(content)
  // Code 0 without a message makes `act` fall back on its default refusal. `changed` isn't called
  // then, so the item stays in the feed.
  await standIn.fail({ kind: 'answer', path: 'social/home/blacklistaction', code: 0, message: '', times: 1 })
  choose(choice)
  await showContentActions(content)
  expect(toasts.current()?.text).toBe('操作失败')
  expect(feed.items).toContain(content)

  choose(choice)
  await showContentActions(content)
  expect(toasts.current()?.text).toBe('成功')
  // The first request is the one that was refused; the second must name the author for type 1 and
  // the item for type 2.
  const [, sent] = await standIn.requests('social/home/blacklistaction')
  expect(sent?.data).toEqual({
    user_id: String(readUserId()),
    type,
    id: String(type === 1 ? author : content.id),
    action: 1,
  })
  await vi.waitFor(() => expect(idsBy(author)).not.toContain(content.id))
  expect(idsBy(author).length > 0).toBe(type === 2)
})

test('what is reported is named as the feed names it', async () => {
  const { feed } = await openFeed()
  const video = feed.items.find(({ type }) => type === 2)!
  choose('举报投诉')
  await showContentActions(video)
  expect(openPage).toHaveBeenCalledWith(ContentComplaintPage, {
    what: 'video',
    id: video.id,
    title: video.title,
    author: video.user.name,
  })
})

test("one's own item of a tribe can be deleted, after a question; others' offer the rest", async () => {
  const { feed, idsBy } = await openFeed()
  const [own] = idsBy(readUserId())
  const content = feed.items.find(({ id }) => id === own)!
  choose('删除')
  vi.mocked(askUser).mockResolvedValueOnce(false)
  await showTribeContentActions(content)
  expect(await standIn.requests('social/content')).toEqual([])

  choose('删除')
  vi.mocked(askUser).mockResolvedValueOnce(true)
  await showTribeContentActions(content)
  expect(chooseFromSheet).toHaveBeenLastCalledWith(['删除'])
  expect(toasts.current()?.text).toBe('删除成功')
  // Empty after one deletion, as the feed holds just one item of the user's own.
  await vi.waitFor(() => expect(idsBy(readUserId())).toEqual([]))

  // No choice is prepared, so the menu ends once it has been offered. The user's own item is gone,
  // so the first one left is somebody else's.
  await showTribeContentActions(feed.items[0]!)
  expect(chooseFromSheet).toHaveBeenLastCalledWith(expect.arrayContaining(['拉黑作者']))
})

test('who praises an item before they log in is asked to, without a refusal that closes the page', async () => {
  const { feed } = await openFeed()
  endSession()
  // `ensureLoggedIn` ends this before `act` is reached, hence no request at all.
  await togglePraise(feed.items[0]!)
  expect(openPage).toHaveBeenLastCalledWith(LoginPage)
  expect(await standIn.requests('social/content/praise')).toEqual([])
})
