import { asObject } from '../../api'
import { toInteger } from '../../api/read'
import type { PatientProfile } from '../../session/PatientProfile'
import { patients } from '../../session/patients'

/**
 * Whose a record is. What the account knows of that person counts more than what the page was opened with: a link can
 * name anybody. Where the record names somebody else, that counts for nothing.
 */
export async function ownerOf(record: unknown, named?: PatientProfile): Promise<PatientProfile | undefined> {
  if (!patients.isLoaded) await patients.load()
  const id = toInteger(asObject(record)?.jzrid) || named?.id
  return patients.list.find((person) => person.id === id) ?? (named?.id === id ? named : undefined)
}
