import { expect, test } from 'vitest'
import { PatientProfile, readPatient } from './PatientProfile'

test('a person is read with numbers sent as text, and written back with every key', () => {
  const person = PatientProfile.fromJson({ id: 7, name: '王芳', height: '172', default: 1, b_account: null })

  expect(person).toMatchObject({
    id: 7,
    height: 172,
    weight: 0,
    need_update: 0,
    b_account: '',
    hasProject: false,
  })
  const json = PatientProfile.toJson(person)
  expect(Object.keys(json)).toHaveLength(30)
  expect(json).toMatchObject({ id: 7, hasProject: false, height: 172, default: 1, tel: null })
  expect(PatientProfile.fromJson(json)).toEqual(person)
})

test.each([
  [{ projectPatient: [{ id: 1 }] }, true],
  [{ projectPatient: [] }, false],
  [{ patient: null }, false],
  [null, false],
])('with the projects %j, taking part is %s', (userproject, takesPart) => {
  expect(PatientProfile.fromJson({ id: 7, userproject }).hasProject).toBe(takesPart)
})

test('a height that is no number fails the person', () => {
  expect(() => PatientProfile.fromJson({ id: 7, height: '1,72' })).toThrow('"height" is not a number')
})

test('both forms of a person read alike', () => {
  const contact = { id: 7, name: '王芳', sex: 2, age: 61, height: '158', weight: 52.5, default: 1 }
  const person = { id: 7, name: '王芳', sex: 2, age: 61, height: 158, weight: 52.5, default: 1 }

  expect(readPatient(contact)).toMatchObject(person)
  expect(readPatient(PatientProfile.toJson(readPatient(contact)))).toEqual(readPatient(contact))
  const marked = readPatient({ id: '7', defaultValue: '1' })
  expect(marked).toMatchObject({ id: 7, default: 1 })
  expect(readPatient(PatientProfile.toJson(marked))).toEqual(marked)
  expect(readPatient({ id: 7, default: 0 }).default).toBe(0)
})

test('whose data make no sense is measured all the same', () => {
  const odd = { id: 7, hasProject: 'no', height: '1,72', weight: {}, card: 5, age: 'old', default: [] }
  expect(readPatient(odd)).toMatchObject({ id: 7, hasProject: false, height: 0, weight: 0 })
})
