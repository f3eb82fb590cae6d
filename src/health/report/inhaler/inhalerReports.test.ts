import { readPatient } from '../../../session/PatientProfile'
import 'fake-indexeddb/auto'
import '../../../platform/testLocks'
import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../../standin/testing'
import { packText } from '../../../api/compressedText'
import { patients } from '../../../session/patients'
import { unsentResults } from '../../../store'
import { readBody } from '../../../store/unsent/UnsentResults'
import { askUser } from '../../../ui/overlays/appDialog'
import { InhalerAssessmentReportModel } from './InhalerAssessmentReportModel'
import { InhalerTraining, maneuverFigures, valueAlertColour } from './InhalerTrainingResultModel'

vi.mock(import('../../../ui/overlays/appDialog'), async (original) => ({
  ...(await original()),
  askUser: vi.fn(async () => true),
}))

const standIn = serveRequests()
const answer = (path: string, data: unknown) =>
  standIn.fail({ kind: 'answer', path: `partner/medicine/breath/${path}`, code: 1, data })
const report = { name: '林晓峰', create_time: '2026-03-09', age: 43, sex: 1, height: 172, weight: 60 }

beforeEach(() => patients.choose(readPatient({ id: 1 })))

async function opened(assessment?: { groupKey: string; endsAssessment?: boolean }, leave?: () => void) {
  const model = new InhalerAssessmentReportModel(assessment, leave)
  model.start()
  await vi.waitFor(() => expect(model.viewState).not.toBe('busy'))
  return model
}

test.each([
  ['an assessment, but no height', { data: [{ group_key: 'g' }, { group_key: 'older' }], count: 2 }, 'idle'],
  ['none', { data: [], count: 0 }, 'empty'],
])('among the latest reports stands that of somebody with %s', async (_, latest, viewState) => {
  await answer('details-last', latest)
  await answer('medication-assessment-report', { ...report, height: '', comparison: [] })
  expect((await opened()).viewState).toBe(viewState)
  const asked = await standIn.requests('partner/medicine/breath/medication-assessment-report')
  expect(asked).toMatchObject(viewState === 'idle' ? [{ data: { jzrid: 1, group_key: 'g' } }] : [])
})

test('only the report that ends an assessment waits on the phone, until it could be had', async () => {
  await standIn.fail({ kind: 'unreadable', path: 'partner/medicine' })
  expect((await opened({ groupKey: 'g' })).viewState).toBe('error')
  expect((await opened()).viewState).toBe('error')
  expect(askUser).not.toHaveBeenCalled()

  const leave = vi.fn()
  expect((await opened({ groupKey: 'g', endsAssessment: true }, leave)).viewState).toBe('error')
  await vi.waitFor(() => expect(leave).toHaveBeenCalledOnce())
  const kept = await unsentResults.of(1)
  expect(kept).toMatchObject([{ type: 'CacheTypeMedicneTraining' }])
  expect(await readBody(kept[0]!)).toEqual({ jzrid: 1, group_key: 'g' })

  await standIn.control('DELETE', 'faults')
  await answer('details-last', { data: [{ group_key: 'g' }] })
  await answer('medication-assessment-report', { ...report, comparison: [] })
  expect((await opened()).viewState).toBe('idle')
  await vi.waitFor(async () => expect(await unsentResults.of(1)).toEqual([]))
})

test('a named report that is refused does not pass for an empty one', async () => {
  await standIn.fail({ kind: 'answer', path: 'partner/medicine', code: 0, message: '报告正在生成' })
  expect((await opened({ groupKey: 'g' })).viewState).toBe('error')
})

test('draws the curves as they were sent, and does without one that can not be read', () => {
  const sent = [{ timeStart: 0, targetLoad: 3, points: [0.5, 0.75].map((flow) => [flow, 10]) }]
  const pointArrays = [packText(JSON.stringify(sent)), packText('[1]'), 'broken', undefined]
  const { maneuvers } = InhalerTraining.fromJson({
    count: 4,
    data: pointArrays.map((pointArray) => ({ breath: { PkVol: '1.5', pointArray } })),
  })
  expect(maneuvers.map(({ breath }) => breath?.curves)).toEqual([[[0.5, 0.75]], [], [], []])
})

const red = '#ec5b32'
const dark = '#333333'

test.each([
  [undefined, dark],
  ['null', red],
  ['0', red],
  ['-0.5', red],
  ['0.01', dark],
  ['--', dark],
])('a value of %j is shown in %s', (text, colour) => {
  expect(valueAlertColour(text)).toBe(colour)
})

const inhaled = { inhale_flow: 61.126, vol_rate: 76.1, bht_rate: 70, tsln: 0.44, inhale_time: 3.2 }

test.each<[string, object, Record<string, [value: string, colour?: string]>]>([
  [
    'a spray',
    {
      data: inhaled,
      profile: { medicine_eit: '2.32', medicine_bht: 0 },
      breath: { PkVol: '1.8' },
      pifr_avg: '46',
    },
    {
      吸气峰流速: ['61.13L/min', dark],
      最佳吸气时间: ['2.32s'],
      最佳吸气容积: ['1.80L', dark],
      最佳吸气容积占比: ['76.10%'],
      吸气后屏气时间: ['0s', red],
      手口协调时间: ['0.4s', red],
      平均吸气流速: ['46.00(L/min)'],
      吸气时间: ['3.20s'],
    },
  ],
  [
    'a press too late to be seen',
    { data: { tsln: 999 } },
    { 手口协调时间: ['未检测到', red], 吸气峰流速: ['--L/min', red] },
  ],
  ['powder', { data: inhaled, result: 'DPI：流速合适' }, { 手口协调时间: ['--', red] }],
  ['no press asked for', { type: '2', data: inhaled }, { 最佳吸气时间占比: ['70.00%'] }],
  [
    'nothing',
    {},
    { 吸气峰流速: ['--L/min', dark], 最佳吸气容积占比: ['--%'], 手口协调时间: ['未检测到', red] },
  ],
])('the figures of %s', (_, maneuver, expected) => {
  const { maneuvers } = InhalerTraining.fromJson({ data: [maneuver] })
  const figures = maneuverFigures(maneuvers[0]!).map(({ label, value, unit = '', colour }) => [
    label,
    colour ? [value + unit, colour] : [value + unit],
  ])
  expect(Object.fromEntries(figures)).toMatchObject(expected)
})
