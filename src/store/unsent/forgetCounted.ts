import { isCounted } from '../planExecutions'
import { unsentResults } from './UnsentResults'

/** Removes what still waits to be told to a person's plan although that, as it has just come, has counted it. */
export async function forgetCounted(patientId: number, prescribedDay: unknown) {
  for (const { id } of await unsentResults.of(patientId)) {
    if (isCounted(id, prescribedDay)) await unsentResults.remove(id)
  }
}
