import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../../standin/testing'
import { RespiratoryTestMenu } from '../../../measure/pages'
import { openPage } from '../../../navigation/navigator'
import { testPage } from '../../../navigation/testPage'
import { readPatient } from '../../../session/PatientProfile'
import { patients } from '../../../session/patients'
import { beginUserSession } from '../../../session/session'
import { ReportDocumentPage, type ReportKind, type ReportListArgs } from '../../pages'
import { ReportListModel } from './ReportListModel'
import { ReportListPageModel } from './ReportListPageModel'
import { reportKinds } from './reportKinds'

vi.mock(import('../../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const standIn = serveRequests()
const close = vi.fn()

beforeEach(async () => {
  vi.resetAllMocks()
  await beginUserSession(await standIn.token())
})

function listOf(kind: ReportKind, args: Partial<ReportListArgs> = {}) {
  const person = patients.list[0]!
  return new ReportListModel(reportKinds[kind].lists.at(-1)!, { kind, person, ...args }, close)
}

const lastQuery = async (path: string) => (await standIn.requests(path)).at(-1)!.data

test.each<[ReportKind, object]>([
  ['tests', { type: 1 }],
  ['trainings', { type: 2, train_model: 4 }],
  ['therapies', { type: 2, train_model: 10 }],
])('%s come five days at a time, a single day with all that it has', async (kind, asked) => {
  const list = listOf(kind)
  const jzrid = patients.list[0]!.id
  await list.initData()
  expect(list.items).toHaveLength(5)
  expect(await lastQuery('breath/newreportlist')).toEqual({ page: 1, per_page: 5, jzrid, ...asked })
  while (list.footer === 'idle') await list.loadMore()
  expect(new Set(list.items.map(({ day }) => day)).size).toBe(list.items.length)

  const many = list.items.find(({ count }) => count > 5)!
  expect(many.reports).toHaveLength(5)
  const day = listOf(kind, { date: `${many.day} 08:05:00` })
  await day.initData()
  expect(await lastQuery('breath/newreportday')).toEqual({ jzrid: String(jzrid), date: many.day, ...asked })
  expect(day).toMatchObject({ footer: 'noMore', items: [{ day: many.day, count: many.count }] })
  expect(day.items[0]!.reports).toHaveLength(many.count)
})

test('a day that a newer one has moved to the next page is listed once', async () => {
  const list = listOf('tests')
  await list.initData()
  const days = list.items.map(({ day }) => day)
  const data = [days.at(-1), '2020-01-01'].map((time) => ({ time, num: 1 }))
  await standIn.fail({ kind: 'answer', path: 'breath/newreportlist', code: 1, data })
  await list.loadMore()
  expect(list.items.map(({ day }) => day)).toEqual([...days, '2020-01-01'])
})

test('a refusal is no empty list', async () => {
  await standIn.fail({ kind: 'answer', path: 'breath/newreport', code: 0, message: '系统维护中' })
  for (const list of [listOf('tests'), listOf('tests', { date: '2024-03-05' })]) {
    await list.initData()
    expect(list.viewState).toBe('error')
  }
})

test('a chosen test closes the list, any other return loads it anew', async () => {
  const list = listOf('tests', { chooseMode: true })
  await list.initData()
  const [report] = list.items[0]!.reports
  const refresh = vi.spyOn(list, 'refresh')
  await list.openReport(report!)
  expect(refresh).toHaveBeenCalledOnce()
  expect(close).not.toHaveBeenCalled()

  vi.mocked(openPage).mockResolvedValueOnce(report!.groupKey)
  await list.openReport(report!)
  expect(close).toHaveBeenCalledExactlyOnceWith(report!.groupKey)
  expect(openPage).toHaveBeenLastCalledWith(ReportDocumentPage, {
    groupKey: report!.groupKey,
    person: patients.list[0],
    chooseMode: true,
  })
})

test('a first test is made for the person of the list, and for nobody whom the account does not measure', async () => {
  const person = patients.list[1]!
  await listOf('tests', { person: readPatient({ id: 99 }) }).begin()
  expect(openPage).not.toHaveBeenCalled()
  await listOf('tests', { person }).begin()
  expect(openPage).toHaveBeenCalledExactlyOnceWith(RespiratoryTestMenu)
  expect(patients.current).toBe(person)
})

test('a training made from one tab shows in the other', async () => {
  const path = 'breath/newreportlist'
  await standIn.fail({ kind: 'answer', path, code: 1, data: [], times: 2 })
  const page = new ReportListPageModel(testPage({ kind: 'trainings', person: patients.list[0]! }))
  page.start()
  const [inhaling, exhaling] = page.lists
  await expect.poll(() => exhaling!.viewState).toBe('empty')
  await inhaling!.begin()
  await expect.poll(() => exhaling!.items.length).toBeGreaterThan(0)
})
