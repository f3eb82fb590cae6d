import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { askUser } from '../../ui/overlays/appDialog'
import { toasts } from '../../ui/overlays/toast'
import { FeaturedFeedModel } from '../feeds/FeaturedFeedModel'
import { FansFollowsModel } from './FansFollowsModel'
import type { FocusListModel } from './FocusListModel'
import { UserHomeModel } from './UserHomeModel'

vi.mock(import('../../ui/overlays/appDialog'), async (original) => ({
  ...(await original()),
  askUser: vi.fn(async () => true),
}))

const backEnd = serveRequests()
/** One who follows the user, and one whom the user follows. */
const fan = 703
const followed = 701

beforeEach(async () => {
  vi.clearAllMocks()
  await beginUserSession(await backEnd.token())
})

async function openHome(userId: number) {
  const home = new UserHomeModel(testPage({ userId }))
  home.start()
  await vi.waitFor(() =>
    expect([home.profile, ...home.lists].map((one) => one.viewState)).not.toContain('busy'),
  )
  return home
}

async function openFansFollows() {
  const page = new FansFollowsModel(testPage({ tab: 0 }))
  page.start()
  page.show(1)
  await vi.waitFor(() => expect(page.lists.map(({ viewState }) => viewState)).toEqual(['idle', 'idle']))
  const [fans, follows] = page.lists as [FocusListModel, FocusListModel]
  const rowOf = (userId: number, list = fans) => list.items.find((row) => list.personIn(row) === userId)
  return { page, fans, follows, rowOf }
}

test('a fan followed back is followed on every page', async () => {
  const home = await openHome(fan)
  const { page, fans, follows, rowOf } = await openFansFollows()
  expect(home.profile.record).toMatchObject({ isFocus: 0, focus_count: 0 })
  await page.toggleFollow(fans, rowOf(fan)!)
  expect(askUser).not.toHaveBeenCalled()
  expect(rowOf(fan)?.focusUser.isfocus).toBe(1)
  await vi.waitFor(() => expect(home.profile.record).toMatchObject({ isFocus: 1, focus_count: 1 }))
  await vi.waitFor(() => expect(rowOf(fan, follows)).toBeDefined())

  await page.toggleFollow(fans, rowOf(fan)!)
  expect(toasts.current()?.text).toBe('请至关注列表取关')
})

test('nobody is left without a question, nor where the back end refuses', async () => {
  const { page, follows, fans, rowOf } = await openFansFollows()
  const leave = () => page.toggleFollow(follows, rowOf(followed, follows)!)
  vi.mocked(askUser).mockResolvedValueOnce(false)
  await leave()
  expect(askUser).toHaveBeenCalledWith({ title: '提示', message: '是否取消关注  海边的风' })
  expect(await backEnd.requests('social/focus/focuscancel')).toEqual([])

  await backEnd.fail({
    kind: 'answer',
    path: 'social/focus/focuscancel',
    code: 0,
    message: '稍后再试',
    times: 1,
  })
  await leave()
  expect(toasts.current()?.text).toBe('稍后再试')
  expect(rowOf(followed, follows)).toBeDefined()

  await leave()
  expect(rowOf(followed, follows)).toBeUndefined()
  expect(rowOf(followed, fans)?.focusUser.isfocus).toBe(0)
})

test('whoever is blocked goes from the feeds, but stays on their own page', async () => {
  const home = await openHome(fan)
  const feed = new FeaturedFeedModel()
  await feed.initData()
  const isBy = ({ created_by }: { created_by: number }) => created_by === fan
  expect(feed.items.some(isBy)).toBe(true)
  const shown = home.lists[0]!.items
  await home.block()
  expect(toasts.current()?.text).toBe('成功')
  expect(feed.items.some(isBy)).toBe(false)
  expect(home.lists[0]!.items).toBe(shown)
})

test('a page that could not be loaded has nobody to follow, and can be loaded again', async () => {
  await backEnd.fail({ kind: 'unreadable', path: 'social/home-page', times: 1 })
  const home = await openHome(followed)
  expect(home.profile).toMatchObject({ viewState: 'error', record: undefined })
  home.start()
  await vi.waitFor(() => expect(home.profile.record?.nickname).toBe('海边的风'))
})
