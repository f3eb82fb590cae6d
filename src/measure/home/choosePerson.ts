import { type PersonRecord, readPerson } from '../../session/personMeasured'
import { chooseBelow } from '../../ui/pickers/chooseBelow'

/** Offers the persons below the name that was tapped. Answers nobody when nobody was chosen. */
export const choosePerson = (
  persons: readonly PersonRecord[],
  current: PersonRecord | undefined,
  name: Element,
) =>
  chooseBelow(persons, {
    place: name,
    label: '使用人',
    current,
    titleOf: (person) => readPerson(person).name,
  })
