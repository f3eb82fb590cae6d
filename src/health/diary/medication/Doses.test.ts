import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../../standin/testing'
import { currentPatient, patients } from '../../../session/patients'
import { beginUserSession } from '../../../session/session'
import { onEvent } from '../../../ui/events'
import { layerStack } from '../../../ui/layers/LayerStack'
import type { Overlay } from '../../../ui/overlays/overlay'
import { toasts } from '../../../ui/overlays/toast'
import { Medication } from '../actionPlan/actionPlanRecords'
import { fetchActionPlan } from '../actionPlan/fetchActionPlan'
import { Doses, doseTime } from './Doses'
import { MedicationTakenEvent, saveMedicationTaken } from './saveMedicationTaken'
import { treatPlanType, type Zone } from './zones'

const standIn = serveRequests()
vi.stubGlobal('document', {})
const SAVE = 'dudiraz/asthma-diary/savemedication'
const CONTACT = 'veridaza/contact/emergencycontact'
const salbutamol = Medication.fromJson({ medication_id: 11 })
const taken = vi.fn()
onEvent(MedicationTakenEvent, taken)
let doses: Doses

beforeEach(async () => {
  await beginUserSession(await standIn.token())
  await patients.load()
  taken.mockClear()
  doses = new Doses({ date: () => '2026-03-01', planId: () => 7 })
})

afterEach(() => {
  layerStack.set([])
  doses.dispose()
})

const toast = () => toasts.current()?.text
const dialog = () => layerStack.top as Overlay | undefined
const saveContact = (number: string) => {
  doses.setEmergencyNumber(number)
  return doses.saveEmergencyContact(dialog()!)
}

test.each<[Zone, unknown, number]>([
  [1, '1', 4],
  [1, 1, 1],
  [1, undefined, 1],
  [2, '1', 2],
  [3, '1', 3],
])('in zone %d a medicine with the mark %j has type %d', (zone, exercise_medication, type) => {
  expect(treatPlanType(zone, { exercise_medication })).toBe(type)
})

test('a dose of today has the present minute', () => {
  const now = new Date(2026, 2, 1, 8, 5, 59)
  expect(doseTime('2026-03-01', now)).toBe('2026-03-01 08:05')
  expect(doseTime('2026-02-28', now)).toBe('2026-02-28 00:00')
})

test('a dose needs an emergency contact, which is saved only when it is a number that can be called', async () => {
  await doses.take(salbutamol, 2)
  await saveContact('138 0000 0001')
  expect(toast()).toBe('手机号格式错误')
  expect(dialog()?.isOpen).toBe(true)

  await standIn.fail({ kind: 'answer', path: CONTACT, code: 0, message: '', times: 1 })
  await saveContact('13800000001')
  expect([toast(), dialog()]).toEqual(['出错了', undefined])

  await doses.take(salbutamol, 2)
  expect(doses.emergencyNumber).toBe('13800000001')
  await saveContact('13800000001')
  expect(toast()).toBe('添加成功')
  expect(taken).not.toHaveBeenCalled()

  await doses.take(salbutamol, 2)
  expect([toast(), dialog()]).toEqual(['操作成功', undefined])
  expect(taken).toHaveBeenCalledOnce()
  expect((await standIn.requests(SAVE)).map(({ data }) => data)).toEqual([
    {
      jzrid: currentPatient()!.id,
      date: '2026-03-01',
      medication_id: '11',
      treat_plan_id: 7,
      treat_plan_type: 2,
    },
  ])
})

test('a second tap before the dose is recorded does not count twice, and a refused dose not at all', async () => {
  patients.amend(currentPatient()!.id, { emergency_contact: '13800000001' })
  const first = doses.take(salbutamol, 3)
  await doses.take(salbutamol, 3)
  expect(toast()).toMatch('正在记录')
  await Promise.all([first, doses.take(salbutamol, 4)])
  expect(taken).toHaveBeenCalledTimes(2)

  await standIn.fail({ kind: 'answer', path: SAVE, code: 0, message: '计划已停用', times: 1 })
  await doses.take(salbutamol, 3)
  expect(toast()).toBe('计划已停用')
  expect(taken).toHaveBeenCalledTimes(2)
  await doses.take(salbutamol, 3)
  expect(taken).toHaveBeenCalledTimes(3)
})

test.each([
  ['has arrived counts once', '2026-03-02', () => standIn.loseAnswer(SAVE), [1, 1, 2]],
  [
    'is missing is recorded by the next tap',
    '2026-03-03',
    () => standIn.fail({ kind: 'status', status: 502, path: SAVE, times: 1 }),
    [0, 1, 2],
  ],
])('a dose whose answer was lost and that %s, whatever the page shows', async (_, day, lose, counts) => {
  patients.amend(currentPatient()!.id, { emergency_contact: '13800000001' })
  const load = async () => (await fetchActionPlan(currentPatient()!.id, day))!.drup_plan.acute_medications[0]!
  const outdated = await load()
  const page = new Doses({ date: () => day, planId: () => 7 })
  await lose()
  for (const [tap, count] of counts.entries()) {
    await page.take(tap === 2 ? await load() : outdated, 3)
    expect((await load()).times).toBe(count)
  }
})

test('medicine that was taken without a plan counts once, too, though its answer was lost', async () => {
  standIn.loseAnswer(SAVE)
  await saveMedicationTaken('2026-03-04 08:05', 0)
  await saveMedicationTaken('2026-03-04 08:06', 0)
  expect(await standIn.requests(SAVE)).toHaveLength(1)
})
