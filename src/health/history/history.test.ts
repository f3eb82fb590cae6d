import { expect, test, vi } from 'vitest'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { readPatient } from '../../session/PatientProfile'
import {
  BreathReportPage,
  CoughPeakFlowReportPage,
  InhalerAssessmentReportScreen,
  InhalerTrainingResultScreen,
  TestReportPage,
  VibrationReportPage,
} from '../pages'
import { DayRecord, namesReport, openDayRecord } from './DayRecord'
import { PatientReportHistoryModel } from './PatientReportHistoryModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const person = readPatient({ id: 2 })

test.each([
  ['tests', true, 'g', [{ groupKey: 'g', person }]],
  ['tests', true, undefined, [undefined]],
  ['tests', false, undefined, undefined],
  ['trainings', true, undefined, undefined],
] as const)('back from the %s, to choose one: %s, with %s', async (kind, chooseMode, chosen, closedWith) => {
  vi.mocked(openPage).mockResolvedValueOnce(chosen)
  const close = vi.fn()
  await new PatientReportHistoryModel(testPage({ chooseMode }, close)).openReports(kind, person)
  expect(close.mock.calls[0]).toEqual(closedWith)
})

test.each([
  [1, TestReportPage, { groupKey: 'g' }],
  [2, TestReportPage, { groupKey: 'g' }],
  [3, BreathReportPage, { recordId: 7, trainModel: 3 }],
  [4, BreathReportPage, { recordId: 7, trainModel: 4 }],
  [10, VibrationReportPage, { recordId: 7 }],
  [14, InhalerAssessmentReportScreen, { groupKey: 'g' }],
  [15, InhalerTrainingResultScreen, { groupKey: 'g' }],
  [16, CoughPeakFlowReportPage, { recordId: 7 }],
])('a record of train model %i opens its report, of the same person', (train_model, page, args) => {
  openDayRecord(DayRecord.fromJson({ id: '7', train_model, group_key: 'g' }), person)
  expect(openPage).toHaveBeenLastCalledWith(page, { ...args, person })
})

test.each([
  [{ id: 7, train_model: 1 }, false],
  [{ train_model: 1, group_key: 'g' }, true],
  [{ train_model: 16 }, false],
  [{ id: 7, train_model: 16 }, true],
])('%j tells which report is its own: %s', (json, names) => {
  expect(namesReport(DayRecord.fromJson(json))).toBe(names)
})
