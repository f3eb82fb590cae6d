import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { apiGet, responseDataList } from '../../api'
import { testPage } from '../../navigation/testPage'
import { patients } from '../../session/patients'
import { beginUserSession } from '../../session/session'
import { toasts } from '../../ui/overlays/toast'
import { chooseAmount } from '../../ui/pickers/chooseFromSheet'
import { EditPlanModel } from './EditPlanModel'

vi.mock(import('../../ui/pickers/chooseFromSheet'), async (original) => ({
  ...(await original()),
  chooseAmount: vi.fn(),
}))

const standIn = serveRequests()
const WALK = 2
const close = vi.fn()

beforeEach(async () => {
  close.mockReset()
  await beginUserSession(await standIn.token())
  await patients.load()
  patients.choose(patients.list.find(({ name }) => name === '陈玉兰')!)
})

async function edit() {
  const model = new EditPlanModel(testPage(undefined, close))
  model.start()
  await vi.waitFor(() => expect(model.plan.viewState).toBe('idle'))
  return model
}

test('what was changed is saved with all that came along, and shows in the plan', async () => {
  const model = await edit()
  const before = structuredClone(model.plan.record!)
  vi.mocked(chooseAmount).mockResolvedValue(7000)
  await model.chooseTarget(WALK)
  model.switchReminder(WALK, true)
  model.toggle(0)
  expect(model.tasks[WALK]!.targetText).toBe('7000步')
  await model.save()
  expect(close).toHaveBeenCalled()

  const request = (await standIn.requests('plan/user/edit')).at(-1)
  const walk = {
    ...before[WALK],
    daily_reminder_status: 1,
    params: { ...(before[WALK]!.params as object), target: 7000 },
  }
  const saved = [{ ...before[0], status: 2 }, before[1], walk, ...before.slice(3)]
  expect(JSON.parse(String(request!.data.data))).toEqual(saved)
  const query = { jzrid: patients.current!.id, plan_date: '2026-03-09' }
  const [, first] = responseDataList(await apiGet('plan/user/list', query))
  expect(first).toMatchObject({ params: { target: '7000' } })
})

test('the last task can’t be switched off', async () => {
  const model = await edit()
  for (const at of model.tasks.keys()) model.toggle(at)
  expect(model.tasks.map(({ status }) => status)).toEqual([2, 2, 2, 2, 2, 2, 1])
  expect(toasts.current()?.text).toBe('至少要有一个锻炼计划')
})

test('a refused plan gives way to the one that the back end has; where that can’t be loaded the changes stay', async () => {
  const model = await edit()
  model.toggle(0)
  await standIn.fail({ kind: 'unreadable', path: 'plan/', times: 2 })
  await model.save()
  await vi.waitFor(async () => expect(await standIn.requests('plan/user/editlist')).toHaveLength(2))
  expect(model.tasks[0]!.status).toBe(2)

  await standIn.fail({ kind: 'answer', path: 'plan/user/edit', code: 0, message: '', times: 1 })
  await model.save()
  expect(toasts.current()?.text).toBe('保存失败')
  await vi.waitFor(() => expect(model.tasks[0]!.status).toBe(1))
  expect(close).not.toHaveBeenCalled()
})

test('a task whose parameters came as an empty list can be edited like the others', async () => {
  const data = { data: [{ plan_name: '散步', plan_type: 4, status: 1, params: [] }] }
  await standIn.fail({ kind: 'answer', path: 'plan/user/editlist', code: 1, data, times: 1 })
  const model = await edit()
  expect(model.tasks[0]!.targetText).toBe('')
  vi.mocked(chooseAmount).mockResolvedValue(3000)
  await model.chooseTarget(0)
  expect(model.plan.record![0]!.params).toEqual({ target: 3000 })
})
