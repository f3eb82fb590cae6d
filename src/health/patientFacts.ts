import { lookupText } from '../platform/texts'
import type { PatientProfile } from '../session/PatientProfile'

/** What is known of a person's body, each with its unit. */
export function patientFacts({ age, height, weight }: Partial<PatientProfile> = {}) {
  const years = age !== undefined && `${age}${lookupText('ageone')}`
  return [years, height && `${height}cm`, weight && `${weight}kg`].filter(Boolean)
}
