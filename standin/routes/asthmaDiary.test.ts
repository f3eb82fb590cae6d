/*
 * Checks the two asthma diary trends against a stopped clock: which days of this month, a coming
 * month and a past month are listed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { apiGet, responseDataList } from '../../src/api'
import { beginSession } from '../../src/api/session'
import { serveRequests } from '../testing'

const standIn = serveRequests()

beforeEach(async () => {
  // Only Date is faked, so promises and real timers keep running while the requests are awaited.
  vi.useFakeTimers({ now: new Date('2026-03-12T10:00:00'), toFake: ['Date'] })
  beginSession(await standIn.token())
})

test('a month of the diary ends today and misses some days, the same for peaks and symptoms', async () => {
  const [{ id: jzrid }] = responseDataList(await apiGet('veridaza/family/contact'))
  const days = async (path: string, date: string) =>
    responseDataList(await apiGet(`dudiraz/asthma-diary/${path}`, { jzrid, date })).map(({ day }) => day)

  // Day 5 is missing because 5 % 9 is 5; day 14 would be the next gap but lies after today, the
  // 12th.
  const kept = [1, 2, 3, 4, 6, 7, 8, 9, 10, 11, 12]
  expect(await days('peftrend', '2026-03')).toEqual(kept)
  expect(await days('symptomstrend', '2026-03')).toEqual(kept)
  expect(await days('peftrend', '2026-04')).toEqual([])
  expect((await days('peftrend', '2026-02')).at(-1)).toBe(28)
})
