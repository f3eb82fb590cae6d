/*
 * Checks that orders and services can be read whether the back end sends their figures as numbers
 * or as texts. Each listed record is read as it came, then again from a converted copy.
 */
import { expect, test, vi } from 'vitest'
import { inNumbers, inTexts } from '../../standin/otherForms'
import { serveRequests } from '../../standin/testing'
import { apiGet, type JsonObject, recordsOf } from '../api'
import { beginUserSession } from '../session/session'
import { AdviserServiceOrder } from './adviserOrders/AdviserServiceOrder'
import { Consultation } from './consultations/Consultation'
import { TribeServiceItem } from './tribes/TribeServiceItem'

const standIn = serveRequests()

test.each<[string, JsonObject, { fromJson: (json: JsonObject) => unknown }]>([
  ['veridaza/inquiry-order/orderlist', { state: '0,1,2,4,5', page: 1 }, Consultation],
  ['tribe/question/orderlist', { state: '0,1,4', page: 1 }, AdviserServiceOrder],
  ['thirdproduct/tribe-user/item-list', { tribe_id: 301 }, TribeServiceItem],
])('what %s lists can be read in whatever form its figures come', async (path, query, record) => {
  // Only the date is faked, so both readings see the same moment while real timers go on serving
  // the requests.
  vi.useFakeTimers({ toFake: ['Date'] })
  await beginUserSession(await standIn.token())
  const reply = await apiGet(path, query)
  const listed = recordsOf(reply, { fromJson: (json) => ({ json, usual: record.fromJson(json) }) })
  // Without this an empty list would pass, as the loop would check nothing.
  expect(listed).not.toEqual([])
  for (const { json, usual } of listed) {
    // Both sides are turned into texts, so only a difference in content counts, not one between 1
    // and '1'.
    expect(inTexts(record.fromJson(inTexts(json) as JsonObject))).toEqual(inTexts(usual))
    expect(() => record.fromJson(inNumbers(json) as JsonObject)).not.toThrow()
  }
})
