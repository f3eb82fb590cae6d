/*
 * Checks that three views of the same reports agree, for tests, trainings and therapies in turn:
 * the paged list, a single day and the calendar. A day with more than five reports is picked from
 * the list, then asked for by itself and looked up in its month.
 */
import { beforeEach, expect, test } from 'vitest'
import { apiGet, responseDataList } from '../../../src/api'
import { beginSession } from '../../../src/api/identity'
import { serveRequests } from '../../testing'

/**
 * `num` is the full count of the day, even where `data` holds only the first five.
 */
interface Day {
  date: string
  num: number
  data: unknown[]
}

const standIn = serveRequests()
let jzrid: number

beforeEach(async () => {
  beginSession(await standIn.token())
  jzrid = Number(responseDataList(await apiGet('veridaza/family/contact'))[0].id)
})

const days = async (path: string, query: object) =>
  responseDataList(await apiGet(path, { jzrid, ...query })) as unknown as Day[]

test.each([
  { kind: 'tests', query: { type: 1 }, calendar: { type: 1 } },
  { kind: 'trainings', query: { type: 2, train_model: 4 }, calendar: { type: 2, train_model: 4 } },
  { kind: 'therapies', query: { type: 2, train_model: 10 }, calendar: { type: 3, train_model: 3 } },
])(
  'the list shows five $kind of a day, the day has all, and the calendar marks it',
  async ({ query, calendar }) => {
    const first = await days('breath/newreportlist', { page: 1, per_page: 5, ...query })
    const second = await days('breath/newreportlist', { page: 2, per_page: 5, ...query })
    expect(first).toHaveLength(5)
    const listed = [...first, ...second]
    // Relies on sample data with a day of more than five reports within the first two pages.
    const full = listed.find(({ num }) => num > 5)!
    expect(full.data).toHaveLength(5)

    const [day] = await days('breath/newreportday', { date: full.date, ...query })
    expect(day.data).toHaveLength(full.num)

    const month = full.date.slice(0, 7)
    const { data } = await apiGet('breath/report/statistical/date', { jzrid, date: month, ...calendar })
    // The order has to match as well, and the two pages have to cover the whole month.
    expect(data).toEqual(listed.map(({ date }) => date).filter((date) => date.startsWith(month)))
  },
)
