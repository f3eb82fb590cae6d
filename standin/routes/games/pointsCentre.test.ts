/*
 * Checks the beans and the lucky draw through the application's own api calls. Each test begins
 * with a new session at the same set moment, acts as a user would, and then compares the account
 * with the lists of changes and prizes. What was there beforehand is read first, so the
 * expectations concern what the test itself has done.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { apiGet, apiPost, responseDataList } from '../../../src/api'
import { beginSession } from '../../../src/api/identity'
import type { Fields } from '../../fields'
import { serveRequests } from '../../testing'

const standIn = serveRequests()

beforeEach(async () => {
  // With the date standing still, both rounds of the first test fall on one day. Timers stay real,
  // so the requests can still finish.
  vi.useFakeTimers({ now: new Date('2026-12-31T10:00:00'), toFake: ['Date'] })
  beginSession(await standIn.token())
})

const user = async () => (await apiGet('user/getuserinfo')).data as Record<string, number>
const changes = async () =>
  responseDataList(await apiGet('user/integral/detail', { page: 1, pagecount: 100 })) as Fields[]
const draw = () => apiPost('veridaza/luckydraw/luckydraw')

test('whatever moves beans stands in the detail, and what is done twice pays once', async () => {
  const before = await changes()
  // The second round must add nothing: the expected list holds each earning once.
  for (let time = 0; time < 2; time++) {
    await apiGet('user/integral/vipsign')
    await apiPost('tribe/member/add', { tribe_id: 302 })
    await apiPost('social/content/praise', { pid: 2001 })
    await apiGet('veridaza/product/list', { page: 1 })
    await apiGet('veridaza/productvirtual/list', { page: 1, task: 1 })
  }
  // Three draws leave a single charge of 10 in the expected list.
  for (let time = 0; time < 3; time++) await draw()
  await apiPost('veridaza/ordervirtual/ordervirtualsubmit', { product_id: 19 })

  const after = await changes()
  // Changes come newest first, so cutting the old ones off the end leaves those made here. This
  // needs at least one old change, as a slice to -0 would be empty.
  expect(after.slice(0, -before.length).map(({ gjz, jifen }) => `${gjz} ${jifen}`)).toEqual([
    '兑换视频会员月卡 -60',
    '抽奖 -10',
    '逛逛呼吸精选 5',
    '浏览呼吸豆商城 2',
    '逛逛呼吸商城 2',
    '浏览商城 2',
    '加入一个部落 2',
    '签到 5',
  ])
  // The balance must equal the sum of all changes, which holds only while they fit on the one page
  // of 100.
  expect(after.reduce((sum, { jifen }) => sum + Number(jifen), 0)).toBe((await user()).jifen)
})

test('a prize waits until it is claimed to an address, once', async () => {
  const { lucky_not_receive: waiting } = await user()
  const { data: won } = await draw()
  expect(await user()).toMatchObject({ lucky_not_receive: waiting! + 1 })

  const wins = async () =>
    responseDataList(await apiGet('veridaza/luckydraw/prizelist', { all: 0 })) as Fields[]
  // The newest win leads the list, so this is the prize just drawn.
  const [{ id: record_id, reward }] = (await wins()) as [Fields]
  expect(reward).toEqual(won)
  const [{ id: address_id }] = responseDataList(await apiGet('veridaza/address/listaddress')) as [Fields]
  const claim = () => apiPost('veridaza/ordervirtual/orderluckydrawsubmit', { record_id, address_id })
  const { data: order_no } = await claim()
  // The second claim fails, and the count below has dropped by one and not by two.
  expect(await claim()).toMatchObject({ ok: false })
  expect((await wins())[0]).toMatchObject({ status: 2 })
  expect(await user()).toMatchObject({ lucky_not_receive: waiting })
  const { data: order } = await apiGet('veridaza/order/orderxq', { order_no })
  expect(JSON.stringify(order)).toContain((won as Fields).title)
})
