import { expect, test } from 'vitest'
import { ApiResult } from '../../../api'
import { LungTestRecord } from '../../../measure/breath'
import type { ReportKind } from '../../pages'
import { pickReportIndicator } from './pickReportIndicator'
import { reportKinds } from './reportKinds'
import { TrainingReportRecord } from './reportRecords'

const lungTest = LungTestRecord.fromJson({
  FVC: '3105.6',
  MEP: '88',
  FEV1: '2500',
  FEF50: '15',
  AvSIn: '14',
  AvVol: '9.8',
})
const training = TrainingReportRecord.fromJson({ AvVol: '0.85', AvFlo: '0.5', ToVol: 'unreadable' })

test.each([
  [1, 1, 0, 'FVC(ml)', '3106'],
  [2, 1, 0, 'MEP(cmH20)', '88.00'],
  [3, 1, 0, 'PEF(L/min)', '0'],
  [1, 2, 3, '最大吸气压', '0'],
  [2, 2, 3, '平均吸气量', '850'],
  [2, 2, 10, '平均呼气量', '850'],
  [3, 2, 4, '总呼气量', '--'],
  [4, 2, 3, '平均流量', '30.00'],
  [6, 1, 0, '震动频率', '15.00'],
  [8, 2, 10, '震动幅度', '9.80'],
  [6.5, 1, 0, '类型错误', '数值错误'],
  [9, 2, 4, '类型错误', '数值错误'],
])('indicator %d of category %d, train model %d: %s %s', (index, category, trainModel, label, value) => {
  expect(pickReportIndicator(index, category, trainModel, lungTest, training)).toEqual({ label, value })
})

test.each([undefined, '--'])('an average flow of %s is left empty', (AvFlo) => {
  const { value } = pickReportIndicator(4, 2, 4, null, TrainingReportRecord.fromJson({ AvFlo }))
  expect(value).toBe('')
})

test.each<[ReportKind, object, object]>([
  [
    'tests',
    { id: 7, level: 'd', health_alarm: 2, time: '2024-03-05 08:00' },
    { id: 7, grade: 'd', hasAlarm: true, time: '08:00:00' },
  ],
  ['trainings', { id: 8, time: '2024-03-05 08:00:01' }, { id: 8, time: '08:00:01', hasAlarm: false }],
  ['therapies', { id: 'x', time: 'yesterday' }, { id: 0, time: '--' }],
])('%s are read day by day', (kind, stored, report) => {
  const reply = new ApiResult({
    data: [{ time: '2024-03-05 08:00:00', num: 6, data: [{ time: 8 }, stored] }, {}],
  })
  expect(reportKinds[kind].lists[0]!.readDays(reply)).toMatchObject([
    { day: '2024-03-05', count: 6, reports: [report] },
    { day: '', count: 0, reports: [] },
  ])
})
