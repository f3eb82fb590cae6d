import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../../standin/testing'
import { apiGet, responseDataList } from '../../../api'
import { list } from '../../../api/read'
import { openPage } from '../../../navigation/navigator'
import { testPage } from '../../../navigation/testPage'
import { GivenUp } from '../../../platform/GivenUp'
import { beginUserSession } from '../../../session/session'
import { layerStack } from '../../../ui/layers/LayerStack'
import { toasts } from '../../../ui/overlays/toast'
import { TrainModel } from '../../breath'
import type { AssessedInhaler } from '../InhalerDevice'
import { InhalerComparisonModel } from './InhalerComparisonModel'
import { InhalerMeasurementDetailModel } from './InhalerMeasurementDetailModel'
import { AssessmentReport, MedicationBreathRecord } from './records'

vi.mock(import('../../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const MEASUREMENTS = 'partner/medicine/breath/medication-apparatus-breath'
const CHOICE = 'partner/medicine/breath/medication-evaluation-set'

const standIn = serveRequests()
const close = vi.fn()
/** A sample assessment of three inhalers: two inhalations, one, and two. */
let groupKey: string

beforeEach(async () => {
  await beginUserSession(await standIn.token())
  close.mockClear()
  const persons = responseDataList(await apiGet('veridaza/family/contact'))
  const days = await Promise.all(
    persons.map(({ id }) => apiGet('breath/report/date/list', { jzrid: id, pagecount: 99 })),
  )
  const rows = days.flatMap(responseDataList)
  groupKey = String(rows.findLast((row) => row.train_model === TrainModel.inhalerAssessment)?.group_key)
})

const plan = [1, 2, 3].map((id) => ({ id, plan: id < 3, list: [{}] }) as unknown as AssessedInhaler)

async function openDetails() {
  const model = new InhalerMeasurementDetailModel(testPage({ inhaler: plan[2]!, groupKey, plan }, close))
  model.start()
  await vi.waitFor(() => expect(model.measurements.viewState).not.toBe('busy'))
  return model
}

async function compare() {
  const model = new InhalerComparisonModel(testPage({ groupKey }, close))
  model.start()
  await vi.waitFor(() => expect(model.measurements.viewState).not.toBe('busy'))
  return model
}

test('the measurement that counts changes only when the back end agrees', async () => {
  const details = await openDetails()
  expect(details).toMatchObject({ index: 1, isShownUsed: true, actions: ['完成', '再来一次'] })
  details.show(0)

  await standIn.fail({ kind: 'answer', path: CHOICE, code: 0, message: '评估已结束', times: 1 })
  await details.markShown()
  expect(details.isShownUsed).toBe(false)
  expect(toasts.current()?.text).toBe('评估已结束')

  await details.markShown()
  expect(details.isShownUsed).toBe(true)
  const { compared } = await compare()
  expect(compared.map(({ apparatusId }) => apparatusId)).toEqual([1, 2, 3])
  expect(compared[2]?.id).toBe(details.records[0]?.id)
})

test('a choice counts also when the patient has stopped waiting for the answer', async () => {
  const details = await openDetails()
  details.show(0)
  const givenUp = details.markShown()
  layerStack.top!.back()
  await expect(givenUp).rejects.toThrow(GivenUp)
  await vi.waitFor(() => expect(details.isShownUsed).toBe(true))
})

test.each([
  ['don’t come', { kind: 'unreadable' }],
  ['miss something', { kind: 'answer', code: 1, data: [{ id: 1 }] }],
] as const)('details that %s can be left or loaded again', async (_, fault) => {
  await standIn.fail({ ...fault, path: MEASUREMENTS, times: 1 })
  const details = await openDetails()
  expect(details.measurements.viewState).toBe('error')
  details.back()
  expect(close).toHaveBeenCalledOnce()

  await details.measurements.load()
  expect(details.records).toHaveLength(2)
  details.back()
  expect(close).toHaveBeenCalledOnce()
})

test('another inhaler picked in the comparison is shown, and tried again', async () => {
  const details = await openDetails()
  vi.mocked(openPage).mockResolvedValue(1)

  await standIn.fail({ kind: 'answer', path: MEASUREMENTS, code: 0, message: '请稍后再试', times: 1 })
  await details.act('完成')
  expect(toasts.current()?.text).toBe('请稍后再试')
  details.act('再来一次')
  expect(close).toHaveBeenLastCalledWith(undefined)

  await details.act('完成')
  expect(details.records.map(({ apparatusId }) => apparatusId)).toEqual([1, 1])
  details.act('再来一次')
  expect(close).toHaveBeenLastCalledWith(1)
})

test('inhalers are compared by volume or by time', async () => {
  const comparison = await compare()
  const bars = (amount: (record: MedicationBreathRecord) => number) =>
    comparison.compared.map((record, at) => ({
      label: record.apparatus.name,
      value: amount(record),
      colour: ['#2196f3', '#ff9800', '#4caf50'][at],
    }))
  expect(comparison.bars).toEqual(bars(({ eivAvg }) => Number(eivAvg) * 1000))
  comparison.showVolume(false)
  expect(comparison.bars).toEqual(bars(({ profile }) => Number(profile.medicineEit)))
  const levels = comparison.compared.map(({ apparatus }) => String(apparatus.targetLoadLevel))
  expect(comparison.rows[0]).toEqual(['阻力级别', ...levels])
})

test.each([
  [MEASUREMENTS, list(MedicationBreathRecord)],
  ['partner/medicine/breath/medication-assessment-report', AssessmentReport],
])('%s: numbers may be texts, and texts numbers', async (path, answer) => {
  const { data } = await apiGet(path, { group_key: groupKey })
  const otherwise = JSON.stringify(data, (_, value) => {
    if (typeof value === 'number') return String(value)
    return typeof value === 'string' && Number(value) ? Number(value) : value
  })
  expect(answer.read(JSON.parse(otherwise), '')).toEqual(answer.read(data, ''))
})
