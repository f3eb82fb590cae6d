import type { JsonObject } from '../api'
import { looseInteger, looseNumber, record, textForm, toText } from '../api/read'

/**
 * The person whose breath is measured is kept as the JSON record that the contact list held, or as a written
 * `PatientProfile`. The two write some values differently, so they are read through `readPerson` only.
 */
export type PersonRecord = JsonObject

const Person = record({
  id: looseInteger.or(0),
  name: textForm.or(''),
  /** 1 is male, anything else female. */
  sex: looseInteger,
  age: looseInteger,
  /** In cm. */
  height: looseNumber,
  /** In kg. */
  weight: looseNumber,
  /** 1 once the person has agreed to the risks of training. */
  treaty_skill: looseInteger,
  treaty_tree: looseInteger,
  treaty_birds: looseInteger,
  /** The phone number to call in an emergency. */
  emergency_contact: textForm,
  tel: textForm,
  /** "1" once the back end has made sure who the person is. */
  certification: textForm,
})

export function readPerson(person: PersonRecord) {
  return { ...Person.fromJson(person), isDefault: isDefault(person) }
}

/** Who is measured once the whole list of the account's persons has been loaded. */
export function choosePersonMeasured(
  persons: readonly PersonRecord[],
  current: PersonRecord | undefined,
): PersonRecord | undefined {
  return findSame(persons, current) ?? persons.findLast(isDefault) ?? persons[0]
}

/** Takes newer data of the person measured from a page or a search of the list, which chooses nobody. */
export function refreshPersonMeasured(
  persons: readonly PersonRecord[],
  current: PersonRecord | undefined,
): PersonRecord | undefined {
  return findSame(persons, current) ?? current
}

function findSame(persons: readonly PersonRecord[], current: PersonRecord | undefined) {
  const id = current && readPerson(current).id
  return id ? persons.find((person) => readPerson(person).id === id) : undefined
}

/** Whether the account's owner marked the person; the back end does so in several ways. */
export function isDefault(person: PersonRecord): boolean {
  return [person.default, person.defaultValue].some((mark) => toText(mark) === '1')
}
