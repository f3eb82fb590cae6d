import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../../standin/testing'
import { testPage } from '../../../navigation/testPage'
import { currentPatient, patients } from '../../../session/patients'
import { beginUserSession } from '../../../session/session'
import { hideToast, toasts } from '../../../ui/overlays/toast'
import { ActionPlanModel } from './ActionPlanModel'
import { callEmergencyContact } from './callEmergencyContact'

const standIn = serveRequests()
const PLAN = 'dudiraz/asthma-diary/actionplaninfo'
let page: ActionPlanModel

beforeEach(async () => {
  vi.stubGlobal('document', new EventTarget())
  await beginUserSession(await standIn.token())
  await patients.load()
  page = new ActionPlanModel(testPage({ day: '2026-03-01' }))
})

afterEach(() => page.dispose())

const medicine = { medication_id: 11, medication_name: '沙丁胺醇', dose: '2吸', times: '3' }

test.each([
  ['nothing', { code: 1 }, 'empty'],
  ['an empty object', { code: 1, data: {} }, 'empty'],
  ['an empty list', { code: 1, data: [] }, 'empty'],
  ['a refusal', { code: 0, message: '' }, 'error'],
  [
    'a plan with an unreadable dose',
    { code: 1, data: { drup_plan: { acute_medications: [medicine] } } },
    'idle',
  ],
])('%s for a plan', async (_, answer, state) => {
  await standIn.fail({ kind: 'answer', path: PLAN, ...answer })
  page.start()
  await vi.waitFor(() => expect(page.plan.viewState).toBe(state))
  const acute = page.plan.record?.drup_plan.acute_medications[0]
  if (state === 'idle') expect(acute).toMatchObject({ medication_name: '沙丁胺醇', times: 3 })
})

test('whoever is measured next has a plan of their own, or none', async () => {
  page.start()
  await vi.waitFor(() => expect(page.plan.viewState).toBe('idle'))
  patients.choose(patients.list.at(-1)!)
  expect(page.plan.record).toBeUndefined()
  await vi.waitFor(() => expect(page.plan.viewState).toBe('empty'))
})

test('a plan that the doctor writes meanwhile shows as soon as the patient looks again', async () => {
  patients.amend(currentPatient()!.id, { emergency_contact: '13800000001' })
  page.start()
  await vi.waitFor(() => expect(page.plan.viewState).toBe('idle'))
  const { id, drup_plan } = page.plan.record!
  await standIn.control('PUT', 'action-plan', { isTakenAway: false })
  standIn.holdAnswer(PLAN)
  page.seenAgain()
  // Taken by the plan that the patient still sees.
  await page.doses.take(drup_plan.acute_medications[0]!, 3)
  const [dose] = await standIn.requests('dudiraz/asthma-diary/savemedication')
  expect(dose!.data).toMatchObject({ treat_plan_id: id })
  await vi.waitFor(() => expect(page.plan.record!.id).not.toBe(id))
  expect(toasts.current()?.text).toBe('您有新的行动计划')

  hideToast()
  await standIn.fail({ kind: 'answer', path: PLAN, code: 1, data: { id: 9999 } })
  page.seenAgain()
  patients.choose(patients.list.at(-1)!)
  await vi.waitFor(() => expect(page.plan.record?.id).toBe(9999))
  expect(toasts.current()).toBeUndefined()
})

test('whoever leaves after a dose hears nothing of its count', async () => {
  patients.amend(currentPatient()!.id, { emergency_contact: '13800000001' })
  page.start()
  await vi.waitFor(() => expect(page.plan.record).toBeDefined())
  const letGo = standIn.holdAnswer(PLAN)
  await page.doses.take(page.plan.record!.drup_plan.acute_medications[0]!, 3)
  page.dispose()
  await letGo()
  expect(toasts.current()?.text).toBe('操作成功')
})

test('the medicines stay over midnight though the network is gone, and what is taken then counts for the new day', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 1, 22) })
  patients.amend(currentPatient()!.id, { emergency_contact: '13800000001' })
  const acute = () => page.plan.record!.drup_plan.acute_medications[0]!
  page.start()
  await vi.waitFor(() => expect(page.plan.record).toBeDefined())
  await page.doses.take(acute(), 3)
  await vi.waitFor(() => expect(acute().times).toBe(1))

  await standIn.fail({ kind: 'status', status: 502, path: PLAN })
  vi.setSystemTime(new Date(2026, 2, 2, 7))
  document.dispatchEvent(new Event('visibilitychange'))
  expect(acute().times).toBe(0)
  await page.doses.take(acute(), 3)
  vi.useRealTimers()
  const doses = await standIn.requests('dudiraz/asthma-diary/savemedication')
  expect(doses.map(({ data }) => data.date)).toEqual(['2026-03-01', '2026-03-02'])
  await vi.waitFor(() => expect(toasts.current()?.text).toBe('用药次数未能更新，请稍后核对'))
  expect((await standIn.requests(PLAN)).at(-1)!.data.date).toBe('2026-03-02')
  expect(acute().times).toBe(0)
})

test.each([
  ['13800000001', 'tel:13800000001'],
  [' +86 138-0000+0001;phone-context=x', 'tel:+8613800000001'],
  ['无', undefined],
  ['', undefined],
])('an emergency contact "%s" is called at %s', (emergency_contact, address) => {
  vi.stubGlobal('location', {})
  patients.amend(currentPatient()!.id, { emergency_contact })
  callEmergencyContact()
  expect(location.href).toBe(address)
  if (!address) expect(toasts.current()?.text).toBe('请先添加联系人')
})
