import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { HomeTabSelectedEvent } from '../../session/events'
import { readPatient } from '../../session/PatientProfile'
import { patients } from '../../session/patients'
import { fireEvent } from '../../ui/events'
import { TrendModel } from './TrendModel'
import { trendIndicators } from './TrendRangeModel'

const PATH = 'breath/record/texttrend'
const standIn = serveRequests()
const answer = (total_counts: number, times = 1) => {
  const data = [{ week: 0, start_time: '2026-12-01', total_count: total_counts, avg: 60, day: 1 }]
  return standIn.fail({ kind: 'answer', path: PATH, code: 1, times, data: { data, total_counts } })
}
const asked = async () => (await standIn.requests(PATH)).map(({ data }) => Object.values(data).join(' '))

beforeEach(() => patients.choose(readPatient({ id: 1 })))

async function opened() {
  const model = new TrendModel()
  onTestFinished(() => model.dispose())
  model.start()
  await settled(model)
  return model
}
const settled = (model: TrendModel) =>
  vi.waitFor(() => expect(model.ranges[model.shown]?.viewState).not.toBe('busy'))
const total = (model: TrendModel) => model.ranges[model.shown]?.record?.totalBreaths

test('each range loads when it is first looked at, and again with all others for another indicator or on return', async () => {
  await answer(5, 99)
  const model = await opened()
  model.selectRange(2)
  await settled(model)
  model.selectRange(0)
  await settled(model)
  expect(await asked()).toEqual(['5 1 1 1', '2 1 1 1'])
  model.selectIndicator(trendIndicators[0])
  model.selectIndicator(trendIndicators[1])
  expect(total(model)).toBeUndefined()
  await settled(model)
  fireEvent(new HomeTabSelectedEvent(1))
  expect(total(model)).toBe(5)
  const again = ['5 1 4 3,4', '2 1 4 3,4']
  await vi.waitFor(async () => expect((await asked()).slice(2)).toEqual([...again, ...again]))
})

test('another person begins without the figures of the one before, whose late answer is dropped', async () => {
  await answer(5)
  const model = await opened()
  const letGo = standIn.holdAnswer(PATH)
  await answer(6)
  fireEvent(new HomeTabSelectedEvent(1))
  await vi.waitFor(async () => expect(await asked()).toHaveLength(2))
  await answer(7)
  patients.choose(readPatient({ id: 2 }))
  expect(total(model)).toBeUndefined()
  await settled(model)
  await letGo()
  expect(total(model)).toBe(7)
})

test('what could not be loaded is a failure, not a range without data; an empty answer is one', async () => {
  await standIn.fail({ kind: 'answer', path: PATH, code: 0, message: '服务繁忙', times: 1 })
  const model = await opened()
  expect(model.ranges[0]).toMatchObject({ viewState: 'error', viewStateError: { message: '服务繁忙' } })
  await standIn.fail({ kind: 'answer', path: PATH, code: 1, data: [], times: 1 })
  await model.ranges[0]?.load()
  expect(total(model)).toBe(0)
  await standIn.fail({ kind: 'answer', path: PATH, code: 0, times: 1 })
  fireEvent(new HomeTabSelectedEvent(1))
  await vi.waitFor(() => expect(model.ranges[0]?.viewState).toBe('error'))
})
