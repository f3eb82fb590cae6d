import { homeState } from '../../app/HomeViewModel'
import { currentPatient, measuredPersons } from '../../app/measuredPersons'

/** The home page knows who is measured, and how far they are in the games. After a start by a link it may not know yet. */
export async function loadMissingProfile() {
  if (!measuredPersons.current && !measuredPersons.isLoaded) await measuredPersons.load()
  const person = currentPatient()
  if (person && !homeState.skillRecord) await homeState.loadGameProfile(person.id)
}
