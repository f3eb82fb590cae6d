import { expect, test } from 'vitest'
import { PatientProfile } from './PatientProfile'
import { choosePersonMeasured, readPerson, refreshPersonMeasured } from './personMeasured'

test('both forms of a person read alike', () => {
  const contact = { id: 7, name: '王芳', sex: 2, age: 61, height: '158', weight: 52.5, default: 1 }
  const person = { id: 7, name: '王芳', sex: 2, age: 61, height: 158, weight: 52.5, isDefault: true }

  expect(readPerson(contact)).toEqual(person)
  expect(readPerson(PatientProfile.toJson(PatientProfile.fromJson(contact)))).toEqual(person)
  expect(readPerson({ id: '7', defaultValue: '1' })).toMatchObject({ id: 7, isDefault: true })
  expect(readPerson({ id: 7, default: 0 }).isDefault).toBe(false)
})

const plain = { id: 1, name: 'plain' }
const marked = { id: 2, name: 'marked', default: '1' }
const markedToo = { id: 3, name: 'marked too', defaultValue: 1 }

test.each([
  ['the current person, with newer data', [marked, plain], { id: 1, name: 'old' }, plain],
  ['the last one marked, when the current one is gone', [marked, markedToo, plain], { id: 9 }, markedToo],
  ['the last one marked, when nobody is current', [plain, marked], undefined, marked],
  ['the first, when nobody is marked', [plain, { id: 4 }], undefined, plain],
  ['the one marked, when the current one has no id', [{ name: 'no id' }, marked], { name: 'old' }, marked],
  ['nobody, when the list is empty', [], plain, undefined],
])('the whole list chooses %s', (_, persons, current, expected) => {
  expect(choosePersonMeasured(persons, current)).toBe(expected)
})

test('a part of the list renews the current person and chooses nobody', () => {
  const current = { id: 1, name: 'old' }

  expect(refreshPersonMeasured([marked, plain], current)).toBe(plain)
  expect(refreshPersonMeasured([marked], current)).toBe(current)
  expect(refreshPersonMeasured([marked], undefined)).toBeUndefined()
})
