import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { userCenter } from '../../session/UserCenterModel'
import { toasts } from '../../ui/overlays/toast'
import type { RankingsArgs } from '../pages'
import { RankingsModel } from './RankingsModel'

const backEnd = serveRequests()
const claims = () => backEnd.requests('game/swordsman/talentreward')

beforeEach(async () => {
  await beginUserSession(await backEnd.token())
})

async function openRankings(args: Partial<RankingsArgs> = {}) {
  const page = new RankingsModel(testPage({ showTabBar: true, skillBoardFlag: true, ...args }))
  page.start()
  const board = page.shown.boards[page.shown.shown]!
  await vi.waitFor(() => expect(board.viewState).not.toBe('busy'))
  return { page, board }
}

test('a reward is claimed once, and its beans show everywhere', async () => {
  const { page, board } = await openRankings()
  const { reward } = board
  expect(reward).toBeGreaterThan(0)
  await userCenter.load()
  const beans = userCenter.currentUser!.jifen!

  await Promise.all([page.claim(board), page.claim(board)])
  expect(toasts.current()?.text).toBe('领取成功')
  expect(board.reward).toBe(0)
  expect(await claims()).toHaveLength(1)
  await vi.waitFor(() => expect(userCenter.currentUser!.jifen).toBe(beans + reward))
  await board.refresh()
  expect(board.reward).toBe(0)
})

test('a refused claim leaves the reward where it is', async () => {
  const { page, board } = await openRankings()
  await backEnd.fail({
    kind: 'answer',
    path: 'game/swordsman/talentreward',
    code: 0,
    message: '稍后再试',
    times: 1,
  })
  await page.claim(board)
  expect(toasts.current()?.text).toBe('领取失败')
  expect(board.reward).toBeGreaterThan(0)
})

test('a claim whose answer is lost may have been paid', async () => {
  const { page, board } = await openRankings()
  await backEnd.fail({ kind: 'unreadable', path: 'game/swordsman/talentreward', times: 1 })
  await page.claim(board)
  expect(toasts.current()?.text).toBe('请求可能已提交，请先查看')
})

test("what couldn't be loaded is neither an empty board nor a missing place, and what was seen stays", async () => {
  await backEnd.fail({ kind: 'unreadable', path: 'game/bird/talenlist', times: 1 })
  const { page, board } = await openRankings({ initialKey: 'bird' })
  expect(board).toMatchObject({ viewState: 'error', record: undefined })
  await page.show(page.shown)
  expect(board.record!.entries.length).toBeGreaterThan(0)

  await backEnd.fail({ kind: 'unreadable', path: 'game/bird/talenlist', times: 1 })
  expect(await board.refresh()).toBe(false)
  expect(board.viewState).toBe('idle')
  expect(board.record!.entries.length).toBeGreaterThan(0)
})

test('only who comes from the tree has seen what is new on its board', async () => {
  await openRankings({ initialKey: 'challenge' })
  expect(await backEnd.requests('user/trend')).toEqual([])
  await openRankings({ initialKey: 'tree', showTabBar: false })
  await vi.waitFor(async () =>
    expect(await backEnd.requests('user/trend')).toMatchObject([
      { method: 'DELETE', data: { trend_list: [{ trend_name: 'trend_tree_talent' }] } },
    ]),
  )
})
