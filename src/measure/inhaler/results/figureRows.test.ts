import { expect, test } from 'vitest'
import { assessmentRows, type FigureRow, measurementRows } from './figureRows'
import type { AssessmentReportItem, InhalerDeviceRecord, MedicationBreathRecord } from './records'

const inhaler = {
  targetLoadLevel: '4',
  pefRange: '30,60',
  aeifRange: '48,72',
  insptMin: 2,
  insptMax: 5,
  bhtMin: 5,
  bhtMax: 10,
  hmct: 2,
} as InhalerDeviceRecord
const withoutPress = { ...inhaler, hmct: 0 }

const measurement = ({
  inhaleFlow = 61.125,
  toVol = 2,
  tsln = 1.5,
  eit = '1.2',
  eiv = '1.2',
  device = inhaler,
}) =>
  measurementRows({
    data: { inhaleFlow, toVol, tsln },
    profile: { medicineBht: '5', medicineEit: eit },
    eivAvg: eiv,
    apparatus: device,
  } as MedicationBreathRecord)

test('an inhalation beside the limits of its inhaler', () => {
  expect(measurement({})).toEqual([
    ['阻力级别', '4', '--'],
    // An exact half rounds up.
    ['吸气峰流速', '61.13L/min', '30-60'],
    ['平均最佳吸气流速', '60.00L/min', '48-72'],
    ['最佳吸气容积占比', '60.00%', '--'],
    ['最佳吸气时间', '1.2s', '2-5s'],
    ['屏气时间', '5s', '>5s'],
    ['手口协调时间', '1.5s', '<2s'],
  ])
})

test.each<[string, Parameters<typeof measurement>[0], string, string]>([
  ['nothing effective', { eiv: '0.0', eit: '0' }, '平均最佳吸气流速', '0 | 48-72'],
  ['an effective volume in no time', { eit: '0' }, '平均最佳吸气流速', '0 | 48-72'],
  ['a share of rounded volumes', { eiv: '0.335', toVol: 1.004 }, '最佳吸气容积占比', '34.00% | --'],
  ['a volume that rounds to zero', { eiv: '0.004', toVol: 0.004 }, '最佳吸气容积占比', '0.00% | --'],
  ['a whole second', { tsln: 2 }, '手口协调时间', '2.0s | <2s'],
  ['no press', { tsln: 999 }, '手口协调时间', '未检测到 | <2s'],
  ['no press needed', { tsln: 999, device: withoutPress }, '手口协调时间', '-- | --'],
])('measured: %s', (_, measured, label, cells) => {
  expect(cellsOf(measurement(measured), label)).toBe(cells)
})

const assessment = (changed: Partial<AssessmentReportItem>) =>
  assessmentRows({
    inhaleFlow: 60,
    toVol: 2.5,
    eivAvg: 1.25,
    inhaleTime: 3,
    medicineEit: 1.5,
    bhtRate: 50.125,
    medicineBht: 5,
    tsln: 0.125,
    apparatus: inhaler,
    ...changed,
  } as AssessmentReportItem)

test('an inhaler of a report beside its limits', () => {
  expect(assessment({})).toEqual([
    ['吸气峰流速PIFr(L/min)', '60.00', '30-60'],
    ['吸气容积(L)', '2.50', '--'],
    ['最佳吸气容积(L)', '1.25', '--'],
    ['最佳吸气容积占比%', '50.00', '--'],
    ['吸气时间(s)', '3.00', '2-5'],
    ['最佳吸气时间(s)', '1.50', '2-5'],
    ['最佳吸气时间占比%', '50.13', '--'],
    ['平均吸气流速(L/min)', '50.00', '30-60'],
    ['平均最佳吸气流速(L/min)', '50.00', '48-72'],
    ['吸气后屏气时间(s)', '5.00', '5-10'],
    ['手口协调时间(s)', '0.13', '< 2'],
  ])
})

test.each<[string, Partial<AssessmentReportItem>, string, string]>([
  ['nothing effective', { eivAvg: 0, medicineEit: 0 }, '平均最佳吸气流速(L/min)', '0 | 48-72'],
  ['an effective volume in no time', { medicineEit: 0 }, '平均最佳吸气流速(L/min)', '0 | 48-72'],
  ['no time', { inhaleTime: 0.004 }, '平均吸气流速(L/min)', '0.00 | 30-60'],
  ['a volume that rounds to zero', { toVol: 0.004 }, '最佳吸气容积占比%', '0.00 | --'],
  ['no press', { tsln: 999 }, '手口协调时间(s)', '未检测到 | < 2'],
  ['no press needed', { apparatus: withoutPress }, '手口协调时间(s)', '-- | --'],
])('reported: %s', (_, changed, label, cells) => {
  expect(cellsOf(assessment(changed), label)).toBe(cells)
})

function cellsOf(rows: readonly FigureRow[], label: string) {
  const [, ...cells] = rows.find(([name]) => name === label)!
  return cells.join(' | ')
}
