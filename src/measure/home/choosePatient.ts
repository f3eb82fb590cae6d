import type { PatientProfile } from '../../session/PatientProfile'
import { chooseBelow } from '../../ui/pickers/chooseBelow'

/** Offers the persons below the name that was tapped. Answers nobody when nobody was chosen. */
export const choosePatient = (
  persons: readonly PatientProfile[],
  current: PatientProfile | undefined,
  name: Element,
) =>
  chooseBelow(persons, {
    place: name,
    label: '使用人',
    current,
    titleOf: (person) => person.name,
  })
