import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { toasts } from '../../ui/overlays/toast'
import { toggleFollow } from '../content/actions'
import { TopicDetailModel } from '../topics/TopicDetailModel'
import { FeaturedFeedModel } from './FeaturedFeedModel'
import type { FeedModel } from './FeedModel'
import { FollowFeedModel } from './FollowFeedModel'

const backEnd = serveRequests()

beforeEach(async () => {
  await beginUserSession(await backEnd.token())
})

const followNobody = (times?: number) =>
  backEnd.fail({ kind: 'answer', path: 'social/focus/getfocuslist', code: 1, data: { data: [] }, times })

async function load<Feed extends FeedModel>(feed: Feed): Promise<Feed> {
  await feed.initData()
  return feed
}

test.each([
  ['the featured items', new FeaturedFeedModel(), 'social/home/excellent-list', { key: 2, id: null }],
  ['those of people followed', new FollowFeedModel(), 'social/home/focus-list', { key: 3, id: null }],
  [
    'the newest of a topic',
    new TopicDetailModel(testPage({ topicId: 4, chooses: false })).lists[1]!,
    'social/topicdetail/contentlist',
    { key: 2, id: 4, type: 2 },
  ],
])('%s come from a path of their own', async (_, feed, path, fields) => {
  await load(feed)
  expect(feed.items).not.toEqual([])
  const [sent] = await backEnd.requests(path)
  expect(sent?.data).toEqual({ page: 1, pagecount: 20, title: null, ...fields })
})

test('without topics there is still something to read, and the user learns why they are missing', async () => {
  await backEnd.fail({ kind: 'answer', path: 'social/home/topiclist', code: 0, message: '话题加载失败' })
  const feed = await load(new FeaturedFeedModel())
  expect(feed).toMatchObject({ viewState: 'idle', topics: [] })
  expect(toasts.current()?.text).toBe('话题加载失败')
})

test('the feed of people followed changes with them, wherever the user follows somebody', async () => {
  const feed = await load(new FollowFeedModel())
  const names = () => feed.followedUsers?.map(({ nickname }) => nickname)
  const isShown = (author: number) => feed.items.some(({ created_by }) => created_by === author)
  expect(names()).toEqual(['海边的风', '李文静医生'])
  expect(isShown(703)).toBe(false)
  await toggleFollow(703, false)
  await vi.waitFor(() => expect(names()).toHaveLength(3))
  expect(isShown(703)).toBe(true)
  await toggleFollow(703, true)
  await vi.waitFor(() => expect(isShown(703)).toBe(false))
})

test('an older answer that comes late does not hide whom the user follows since', async () => {
  const letGo = backEnd.holdAnswer('social/focus/getfocuslist')
  await followNobody(1)
  const feed = new FollowFeedModel()
  feed.initData()
  await toggleFollow(703, false)
  await vi.waitFor(() => expect(feed.followedUsers).toHaveLength(3))
  await letGo()
  expect(feed.followedUsers).toHaveLength(3)
})

test('who follows nobody is offered people, each of them once', async () => {
  await followNobody()
  const { followedUsers, recommendedUsers } = await load(new FollowFeedModel())
  expect(followedUsers).toEqual([])
  const names = recommendedUsers.map(({ name }) => name)
  expect(names).toContain('王建国')
  expect(new Set(names).size).toBe(names.length)
})

test('goods without a price keep nobody from finding people to follow', async () => {
  await followNobody()
  const data = { shop: [{ id: 1 }], doctor_recommend_list: [] }
  await backEnd.fail({ kind: 'answer', path: 'social/home/getuserindex', code: 1, data })
  const feed = await load(new FollowFeedModel())
  expect(feed.viewState).not.toBe('error')
  expect(feed.recommendedUsers).not.toEqual([])
})

test('who was offered and is followed now says so, even where nothing can be loaded anew', async () => {
  await followNobody(1)
  const feed = await load(new FollowFeedModel())
  await backEnd.fail({ kind: 'status', path: 'social/focus/getfocuslist' })
  const marks = () => feed.recommendedUsers.slice(0, 2).map(({ isfocus }) => isfocus ?? 0)
  await toggleFollow(Number(feed.recommendedUsers[0]?.id), false)
  await vi.waitFor(() => expect(marks()).toEqual([1, 0]))
})

test('people who could not be loaded never pass for nobody', async () => {
  await backEnd.fail({ kind: 'lost', path: 'social/focus/getfocuslist', times: 1 })
  const feed = await load(new FollowFeedModel())
  expect(feed).toMatchObject({ viewState: 'error', followedUsers: undefined })

  await followNobody()
  await backEnd.fail({ kind: 'answer', path: 'social/focus/recommendlist', code: 0, message: '稍后再试' })
  await load(feed)
  expect(feed.recommendedUsers).not.toEqual([])
  expect(toasts.current()?.text).toBe('稍后再试')

  await backEnd.fail({ kind: 'answer', path: 'social/home/getuserindex', code: 0 })
  await load(feed)
  expect(feed.viewState).toBe('error')
})
