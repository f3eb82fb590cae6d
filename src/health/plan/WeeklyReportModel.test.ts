import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { RespiratoryTestMenu } from '../../measure/pages'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { patients } from '../../session/patients'
import { beginUserSession } from '../../session/session'
import { WeeklyReportModel } from './WeeklyReportModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const standIn = serveRequests()
const PATH = 'plan/weekly'

beforeEach(async () => {
  await beginUserSession(await standIn.token())
  await patients.load()
  patients.choose(patients.list.find(({ name }) => name === '陈玉兰')!)
})

function startReport() {
  const model = new WeeklyReportModel(testPage())
  onTestFinished(() => model.dispose())
  model.start()
  return model
}

async function openReport() {
  const model = startReport()
  await vi.waitFor(() => expect(model.report.viewState).not.toBe('busy'))
  return model
}

test.each([
  ['a number that is none', { weekly: { pie_data: [{ num: '3.5', name: '散步' }] } }, 0, false],
  ['a number', { weekly: { pie_data: [{ num: '3', name: '散步' }] }, test_data: null }, 3, false],
  ['an unreadable test', { weekly: { pie_data: [{ num: 3 }] }, test_data: { score: '?' } }, 3, true],
  ['no week', { weekly: [], test_data: [] }, undefined, false],
])('a report with %s costs no more than that', async (_, data, num, isDamaged) => {
  await standIn.fail({ kind: 'answer', path: PATH, code: 1, data, times: 1 })
  const { viewState, record } = (await openReport()).report
  expect([viewState, record?.week?.pie_data[0]?.num, !!record?.isDamaged]).toEqual(['idle', num, isDamaged])
})

test('after a test the report is loaded again, and stays where that fails', async () => {
  const model = await openReport()
  const { record } = model.report
  expect(record?.test?.pie_data).toHaveLength(3)
  await standIn.fail({ kind: 'status', path: PATH, status: 502, times: 1 })
  const refresh = vi.spyOn(model.report, 'refresh')
  await model.goToTest()
  expect(openPage).toHaveBeenCalledExactlyOnceWith(RespiratoryTestMenu)
  expect(await refresh.mock.results[0]?.value).toBe(false)
  expect(model.report).toMatchObject({ viewState: 'idle', record })
})

test('a report that comes late isn’t taken for that of somebody else', async () => {
  const letGo = standIn.holdAnswer(PATH)
  const { report } = startReport()
  await vi.waitFor(async () => expect(await standIn.requests(PATH)).toHaveLength(1))
  patients.choose(patients.list.find(({ name }) => name === '林晓峰')!)
  await vi.waitFor(() => expect(report.viewState).toBe('idle'))
  const { record } = report
  expect(Object.keys(record!)).toEqual(['test'])
  await letGo()
  expect(report.record).toBe(record)
})
