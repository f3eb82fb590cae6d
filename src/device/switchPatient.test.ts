import { beforeEach, expect, test } from 'vitest'
import { serveRequests } from '../../standin/testing'
import { readPatient } from '../session/PatientProfile'
import { currentPatient, patients } from '../session/patients'
import { beginUserSession } from '../session/session'
import { toasts } from '../ui/overlays/toast'
import { switchToShownPatient } from './switchPatient'

const standIn = serveRequests()

beforeEach(async () => {
  await beginUserSession(await standIn.token())
  patients.clear()
})

test('whoever is shown is measured, though the persons had still to be loaded', async () => {
  await patients.load()
  const other = patients.list.find((person) => person !== patients.current)!
  patients.clear()
  expect(await switchToShownPatient(readPatient({ id: other.id }))).toBe(true)
  expect(currentPatient()?.name).toBe(other.name)
})

test('nothing begins for somebody whom the account does not measure', async () => {
  await patients.load()
  const before = currentPatient()
  expect(await switchToShownPatient(readPatient({ id: 99 }))).toBe(false)
  expect(toasts.current()?.text).toBe('无可用联系人')
  expect(currentPatient()).toEqual(before)
})

test('nothing begins while the persons can not be had, which is said as it is', async () => {
  await standIn.fail({
    kind: 'answer',
    path: 'veridaza/family/contact',
    code: 0,
    message: '请稍后再试',
    times: 1,
  })
  expect(await switchToShownPatient(readPatient({ id: 1 }))).toBe(false)
  expect(toasts.current()?.text).toBe('请稍后再试')
})
