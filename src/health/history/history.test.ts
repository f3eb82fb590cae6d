import { expect, test, vi } from 'vitest'
import { openPage } from '../../app/navigation/navigator'
import { testPage } from '../../app/navigation/testPage'
import { toasts } from '../../ui/overlays/toast'
import type * as pages from '../pages'
import { BreathReportPage, CoughPeakFlowReportPage, TestReportPage, VibrationReportPage } from '../pages'
import { DayRecord, openDayRecord } from './dayRecords'
import { PatientReportHistoryModel } from './PatientReportHistoryModel'

vi.mock(import('../../app/navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
vi.mock('../pages', async (original) => ({
  ...(await original<typeof pages>()),
  ContactReportListPage: { name: 'ContactReportListPage' },
}))

test.each([
  ['tests', true, 12, [12]],
  ['tests', true, undefined, [undefined]],
  ['tests', false, undefined, undefined],
  ['trainings', true, undefined, undefined],
] as const)('back from the %s, to choose one: %s, with %s', async (kind, chooseMode, chosen, closedWith) => {
  vi.mocked(openPage).mockResolvedValueOnce(chosen)
  const close = vi.fn()
  await new PatientReportHistoryModel(testPage({ chooseMode }, close)).openReports(kind, { id: 1 })
  expect(close.mock.calls[0]).toEqual(closedWith)
})

test.each([
  [1, TestReportPage, { groupKey: 'g' }],
  [2, TestReportPage, { groupKey: 'g' }],
  [3, BreathReportPage, { recordId: 7, trainModel: 3 }],
  [4, BreathReportPage, { recordId: 7, trainModel: 4 }],
  [10, VibrationReportPage, { recordId: 7 }],
  [16, CoughPeakFlowReportPage, { recordId: 7 }],
])('a record of train model %i opens its report', (train_model, page, args) => {
  openDayRecord(DayRecord.fromJson({ id: '7', train_model, group_key: 'g' }))
  expect(openPage).toHaveBeenLastCalledWith(page, args)
})

test('says of reports to come that they are not there yet', () => {
  vi.mocked(openPage).mockClear()
  openDayRecord(DayRecord.fromJson({ id: 7, train_model: 14, group_key: 'g' }))
  expect(openPage).not.toHaveBeenCalled()
  expect(toasts.current()?.text).toContain('暂未开放')
})
