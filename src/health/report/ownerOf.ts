import { asObject } from '../../api'
import { toInteger } from '../../api/read'
import { measuredPersons } from '../../session/measuredPersons'
import { type PersonRecord, readPerson } from '../../session/personMeasured'

/**
 * Whose a record is. What the account knows of that person counts more than what the page was opened with: a link can
 * name anybody.
 */
export async function ownerOf(record: unknown, named?: PersonRecord): Promise<PersonRecord | undefined> {
  if (!measuredPersons.isLoaded) await measuredPersons.load()
  const id = toInteger(asObject(record)?.jzrid)
  return measuredPersons.list.find((person) => readPerson(person).id === id) ?? named
}
