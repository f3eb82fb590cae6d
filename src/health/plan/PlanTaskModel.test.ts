import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { apiGet } from '../../api'
import { testPage } from '../../navigation/testPage'
import { localDate } from '../../platform/dates'
import { currentPatient, patients } from '../../session/patients'
import { beginUserSession } from '../../session/session'
import { onEvent } from '../../ui/events'
import { toasts } from '../../ui/overlays/toast'
import { PlanChangedEvent } from './PlanChangedEvent'
import { type PlanRecord, PlanRecordList } from './PlanRecord'
import { PlanTaskModel } from './PlanTaskModel'

const standIn = serveRequests()
beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  await beginUserSession(await standIn.token())
})
afterEach(() => vi.useRealTimers())

test.each([
  ['2026-03-31T23:59', 0, '打卡成功'],
  ['2026-04-01T00:01', 1, '补签打卡成功'],
])('a task of 31 March checked in at %s is late: %i', async (now, is_sign, told) => {
  vi.setSystemTime(now)
  const close = vi.fn()
  const planDate = '2026-03-31'
  const model = new PlanTaskModel(testPage({ record: { id: 7 }, planDate }, close))
  await standIn.fail({ kind: 'answer', path: 'plan/complete', code: 0, message: '请稍后再试', times: 1 })
  await model.checkIn('打卡成功')
  expect(toasts.current()?.text).toBe('请稍后再试')
  expect(close).not.toHaveBeenCalled()

  await standIn.fail({ kind: 'answer', path: 'plan/complete', code: 1, times: 1 })
  await model.checkIn('打卡成功')
  expect(toasts.current()?.text).toBe(told)
  expect(close).toHaveBeenCalledWith(true)
  const [request] = await standIn.requests('plan/complete')
  expect(request!.data).toEqual({ id: 7, is_sign, plan_date: planDate })
})

test('a task of which the back end has nothing to tell shows without a failure', async () => {
  await standIn.fail({ kind: 'answer', path: 'plan/user/info', code: 1, data: [] })
  const model = new PlanTaskModel(testPage({ record: { id: 7 }, planDate: '2026-03-31' }))
  await model.info.load()
  expect(model.info).toMatchObject({ viewState: 'idle', record: { plan_complete_day: 0, setting: {} } })
})

test('the plan hears of a task that is counted after its page was left', async () => {
  const model = new PlanTaskModel(testPage({ record: { id: 7 }, planDate: '2026-03-31' }))
  const changed = new Promise((resolve) => onEvent(PlanChangedEvent, resolve))
  await standIn.fail({ kind: 'answer', path: 'plan/complete', code: 1, times: 1 })
  model.checkIn('打卡成功')
  model.dispose()
  await changed
})

test('a cup of water whose answer was lost counts once, and the next one again', async () => {
  await patients.load()
  patients.choose(patients.list.find(({ name }) => name === '陈玉兰')!)
  const planDate = localDate()
  const load = async () => {
    const query = { jzrid: currentPatient()?.id, plan_date: planDate }
    const { data } = PlanRecordList.fromJson((await apiGet('plan/user/list', query)).data)
    return data!.find(({ setting }) => setting?.plan_name === '喝水')!
  }
  const close = vi.fn()
  const drink = (record: PlanRecord) =>
    new PlanTaskModel(testPage({ record, planDate }, close)).checkIn('打卡成功')
  const outdated = await load()
  standIn.loseAnswer('plan/complete')
  for (const closed of [0, 1]) {
    await drink(outdated)
    expect(await load()).toMatchObject({ plan_complete_num: 1 })
    expect(close).toHaveBeenCalledTimes(closed)
  }
  await drink(await load())
  expect(await load()).toMatchObject({ plan_complete_num: 2 })
})
