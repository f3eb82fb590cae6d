import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { readPatient } from '../../session/PatientProfile'
import type { ReportCalendarArgs } from '../pages'
import { ReportCalendarModel } from './ReportCalendarModel'

const PATH = 'breath/report/statistical/date'
const standIn = serveRequests()
const answer = (...days: unknown[]) =>
  standIn.fail({ kind: 'answer', path: PATH, code: 1, data: days, times: 1 })
const asked = async () => (await standIn.requests(PATH)).map(({ data }) => data)

beforeEach(() => vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 8, 30) }))
afterEach(() => vi.useRealTimers())

async function opened(kind: Partial<ReportCalendarArgs> = {}) {
  const model = new ReportCalendarModel(
    testPage({ person: readPatient({ id: 7 }), type: 0, trainModel: 0, ...kind }),
  )
  await model.loadMarkedDays()
  return model
}

test.each([
  [
    { type: 0, trainModel: 0 },
    { type: 0, train_model: 0 },
  ],
  [{ type: 1, trainModel: 0 }, { type: 1 }],
  [
    { type: 3, trainModel: 3 },
    { type: 3, train_model: 3 },
  ],
])('for %j the back end is asked for the month with %j', async (args, query) => {
  await opened(args)
  expect(await asked()).toEqual([{ date: '2026-09', jzrid: '7', ...query }])
})

test('a week that lies in two months has the marks of both', async () => {
  const model = await opened()
  await answer('2026-09-30')
  await answer('2026-10-01')
  model.setFormat('week')
  await vi.waitFor(() => expect(model.markedDays).toEqual(['2026-09-30', '2026-10-01']))
})

test('a failure keeps the marks and says so, an answer without days too; a late one changes nothing', async () => {
  await answer('2026-09-01', null)
  const model = await opened()
  await standIn.fail({ kind: 'answer', path: PATH, code: 0, times: 1 })
  await model.loadMarkedDays()
  expect(model).toMatchObject({ viewState: 'error', markedDays: ['2026-09-01'] })
  await standIn.fail({ kind: 'answer', path: PATH, code: 1, data: null, times: 1 })
  await model.loadMarkedDays()
  expect(model).toMatchObject({ viewState: 'idle', markedDays: ['2026-09-01'] })

  const letGo = standIn.holdAnswer(PATH)
  await answer('2026-10-02')
  model.loadMarkedDays()
  await vi.waitFor(async () => expect(await asked()).toHaveLength(4))
  await answer('2026-11-03')
  await model.loadMarkedDays()
  await letGo()
  expect(model).toMatchObject({ viewState: 'idle', markedDays: ['2026-11-03'] })
})
