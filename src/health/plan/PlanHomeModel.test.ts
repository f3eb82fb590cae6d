import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { TrainingSetupScreen } from '../../measure/pages'
import { NoticeWebPage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { GivenUp } from '../../platform/GivenUp'
import { patients } from '../../session/patients'
import { beginUserSession } from '../../session/session'
import { layerStack } from '../../ui/layers/LayerStack'
import { toasts } from '../../ui/overlays/toast'
import { PlanHomeModel } from './PlanHomeModel'
import { MeditationPage, PlanCheckInPage, PlanIntroPage, SleepAidBreathingPage } from './pages'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const standIn = serveRequests()
const LIST = 'plan/user/list'
const TODAY = '2026-04-01'
const YESTERDAY = '2026-03-31'

beforeEach(async () => {
  for (const name of ['document', 'window']) vi.stubGlobal(name, new EventTarget())
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${TODAY}T23:50`) })
  vi.mocked(openPage).mockReset()
  await beginUserSession(await standIn.token())
  await patients.load()
  patients.choose(patients.list.find(({ name }) => name === '陈玉兰')!)
})
afterEach(() => vi.useRealTimers())

async function openPlan(isCurrent = true) {
  const page = testPage<{ hasWeeklyReport: boolean }, void>({ hasWeeklyReport: true })
  const model = new PlanHomeModel(Object.assign(page, { isCurrent }))
  model.start()
  await loaded(model)
  return model
}

const loaded = (model: PlanHomeModel) => vi.waitFor(() => expect(model.shown.viewState).not.toBe('busy'))
const taskNames = ({ shown }: PlanHomeModel) =>
  shown.record?.tasks.data?.map(({ setting }) => setting?.plan_name)
const taskOf = ({ shown }: PlanHomeModel, type: number) =>
  shown.record!.tasks.data!.find(({ setting }) => setting?.plan_type === type)!
const listOf = (plan_name: string) =>
  standIn.fail({
    kind: 'answer',
    path: LIST,
    code: 1,
    data: { data: [{ setting: { plan_name } }] },
    times: 1,
  })

test('a day that answers late doesn’t replace the one chosen since', async () => {
  const model = await openPlan()
  const letGo = standIn.holdAnswer(LIST)
  await listOf('late')
  model.choose('2026-03-30')
  await vi.waitFor(async () => expect(await standIn.requests(LIST)).toHaveLength(2))
  await listOf('newer')
  model.choose(YESTERDAY)
  await vi.waitFor(() => expect(taskNames(model)).toEqual(['newer']))
  await letGo()
  expect(taskNames(model)).toEqual(['newer'])
})

test('a day that can’t be loaded shows neither another one’s tasks nor none, and the strip stays', async () => {
  const model = await openPlan()
  await standIn.fail({ kind: 'answer', path: LIST, code: 0, message: '系统繁忙' })
  model.choose(YESTERDAY)
  await loaded(model)
  expect(model.shown).toMatchObject({ viewState: 'error', record: undefined })
  expect(model.shown.week?.days).toHaveLength(7)
  expect(toasts.current()?.text).toBe('系统繁忙')

  patients.choose(patients.list.find(({ name }) => name === '林晓峰')!)
  expect(model.shown.week).toBeUndefined()
})

test('a day’s tasks show although its strip couldn’t be loaded again', async () => {
  const model = await openPlan()
  const { week } = model.shown
  await standIn.fail({ kind: 'unreadable', path: 'plan/user/completion' })
  await listOf('yesterday')
  model.choose(YESTERDAY)
  await loaded(model)
  expect(taskNames(model)).toEqual(['yesterday'])
  expect(model.shown.week).toBe(week)
})

const appSeen = () => document.dispatchEvent(new Event('visibilitychange'))

test('at midnight today’s tasks become those to check in late, and whoever comes back sees the new day', async () => {
  const model = await openPlan()
  vi.setSystemTime('2026-04-02T00:10')
  const record = taskOf(model, 9)
  vi.mocked(openPage).mockImplementationOnce(async (page, args) => {
    expect([page, args]).toEqual([PlanCheckInPage, { record, planDate: TODAY }])
  })
  await model.openTask(record)
  expect(model.shown.day).toBe('2026-04-02')

  model.choose(TODAY)
  vi.setSystemTime('2026-04-03T07:00')
  appSeen()
  expect(model.shown.day).toBe(TODAY)
  await loaded(model)
  await model.openTask(taskOf(model, 9))
  expect(openPage).toHaveBeenCalledTimes(1)
})

test.each([
  ['in front', '2026-04-02', true],
  ['beneath another page', TODAY, false],
])(
  'at midnight a plan %s is that of %s, and once it’s uncovered that of the new day',
  async (_, day, isCurrent) => {
    vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'], now: new Date(`${TODAY}T23:50`) })
    const model = await openPlan(isCurrent)
    vi.advanceTimersByTime(600_000)
    expect(model.shown.day).toBe(day)
    model.uncovered()
    expect(model.shown.day).toBe('2026-04-02')
  },
)

test.each([
  [1, [PlanIntroPage, TrainingSetupScreen]],
  [5, [PlanIntroPage]],
  [6, [NoticeWebPage, SleepAidBreathingPage]],
  [7, [NoticeWebPage, MeditationPage]],
])('a task of type %i leads to its pages, explained the first time', async (type, pages) => {
  const model = await openPlan()
  vi.mocked(openPage).mockResolvedValueOnce(type === 1 ? 'training' : true)
  await model.openTask(taskOf(model, type))
  expect(vi.mocked(openPage).mock.calls.map(([page]) => page)).toEqual(pages)
})

test('a training can’t be checked in late, once it has been introduced', async () => {
  const model = await openPlan()
  model.choose(YESTERDAY)
  await loaded(model)
  await model.openTask({ ...taskOf(model, 1), params: { first_open: 0 } })
  expect(toasts.current()?.text).toBe('呼吸训练不能进行补签')
  expect(openPage).not.toHaveBeenCalled()
})

test('what was loaded before reminders were switched on doesn’t switch them off again', async () => {
  const model = await openPlan()
  await standIn.fail({ kind: 'answer', path: LIST, code: 1, data: { main_remind_status: 2 }, times: 1 })
  const letGo = standIn.holdAnswer(LIST)
  const older = model.shown.refresh()
  await model.switchReminders(true)
  await letGo()
  await older
  expect(model.shown.record?.tasks.main_remind_status).toBe(1)
})

test('a refused reminder switches back, and a refused suggestion keeps its text', async () => {
  const model = await openPlan()
  await standIn.fail({ kind: 'answer', path: 'plan/', code: 0, message: '系统繁忙' })
  const switched = model.switchReminders(true)
  expect(model.shown.record?.tasks.main_remind_status).toBe(1)
  await switched
  expect(model.shown.record?.tasks.main_remind_status).toBe(2)
  expect(toasts.current()?.text).toBe('系统繁忙')
  const unseen = model.switchReminders(true)
  layerStack.top!.back()
  await expect(unseen).rejects.toThrow(GivenUp)
  await vi.waitFor(() => expect(model.shown.record?.tasks.main_remind_status).toBe(2))

  model.write('多些提醒')
  await model.sendSuggestion()
  expect(model.suggestion).toBe('多些提醒')

  await standIn.control('DELETE', 'faults')
  await model.switchReminders(true)
  expect(toasts.current()?.text).toBe('网页版收不到提醒，请在手机应用中接收')
  await model.sendSuggestion()
  expect(model.suggestion).toBe('')
})
