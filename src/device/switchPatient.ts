import { homeState } from '../session/HomeViewModel'
import type { PatientProfile } from '../session/PatientProfile'
import { currentPatient, patients } from '../session/patients'
import { whileLoading } from '../ui/overlays/loading'
import { showToast } from '../ui/overlays/toast'
import { sendCurrentPatient } from './sendPatients'

/** Chooses who is measured from now on. The trainer learns of it, and their games' profile is loaded. */
export async function switchPatient(person: PatientProfile) {
  patients.choose(person)
  sendCurrentPatient()
  await whileLoading(homeState.loadGameProfile())
}

/**
 * Before something is measured from a page that shows somebody: the result belongs to them, whoever was measured before.
 * Answers whether the account measures them; if not, the user has been told.
 */
export async function switchToShownPatient(shown: PatientProfile): Promise<boolean> {
  if (!patients.isLoaded) await whileLoading(patients.load())
  const person = patients.list[patients.indexOf(shown)]
  if (!person) {
    showToast((!patients.isLoaded && patients.failure) || '无可用联系人')
    return false
  }
  if (person.id !== currentPatient()?.id) await switchPatient(person)
  return true
}
