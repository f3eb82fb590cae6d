/*
 * Holds the clock at 12 March 2026 and checks which days the monthly trends list. Then it saves a
 * peak flow for that day and expects a warning, a coloured reading in the day's list and a new day
 * in the trend.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { apiGet, apiPost, responseDataList } from '../../../src/api'
import { beginSession } from '../../../src/api/identity'
import { serveRequests } from '../../testing'

const standIn = serveRequests()

beforeEach(async () => {
  // Only Date is faked. Timers keep running, so requests that wait on them still finish.
  vi.useFakeTimers({ now: new Date('2026-03-12T10:00:00'), toFake: ['Date'] })
  beginSession(await standIn.token())
})

test('a month misses some days, and has today as soon as a peak flow is saved, which gets its zone', async () => {
  const [{ id: jzrid }] = responseDataList(await apiGet('veridaza/family/contact'))
  const ask = async (path: string, date: string) =>
    responseDataList(await apiGet(`dudiraz/asthma-diary/${path}`, { jzrid, date }))
  const days = async (path: string, date = '2026-03') => (await ask(path, date)).map(({ day }) => day)

  // Day 5 is missing on purpose, and day 12 is today, for which nothing has been saved yet.
  const kept = [1, 2, 3, 4, 6, 7, 8, 9, 10, 11]
  expect(await days('peftrend')).toEqual(kept)
  expect(await days('symptomstrend')).toEqual(kept)
  expect(await days('peftrend', '2026-04')).toEqual([])
  expect((await days('peftrend', '2026-02')).at(-1)).toBe(28)

  // The time has one-digit parts, 8:5, and must come back padded as 08:05.
  const typed = { jzrid, date: '2026-03-12 8:5', value: 200, id: 0, is_auto: 0 }
  const saved = await apiPost('dudiraz/asthma-diary/savevitalsigns', typed)
  expect(saved.data).toMatchObject({ alert_text: expect.stringContaining('急性加重') })
  const [peakFlow] = await ask('getpeflist', '2026-03-12')
  expect(peakFlow).toMatchObject({ value: 200, pef_color: 'red', measurement_time: '08:05' })
  expect(await days('peftrend')).toEqual([...kept, 12])
})
