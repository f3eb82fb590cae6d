import { homeState } from '../session/HomeViewModel'
import { currentPatient, measuredPersons } from '../session/measuredPersons'
import { type PersonRecord, readPerson } from '../session/personMeasured'
import { whileLoading } from '../ui/overlays/loading'
import { showToast } from '../ui/overlays/toast'
import { sendPersonMeasured } from './synchroniseTrainer'

/** Chooses who is measured from now on. The trainer learns of it, and their games' profile is loaded. */
export async function measurePerson(person: PersonRecord) {
  measuredPersons.choose(person)
  sendPersonMeasured()
  await whileLoading(homeState.loadGameProfile())
}

/**
 * Before something is measured from a page that shows somebody: the result belongs to them, whoever was measured before.
 * Answers whether the account measures them; if not, the user has been told.
 */
export async function measureShownPerson(shown: PersonRecord): Promise<boolean> {
  if (!measuredPersons.isLoaded) await whileLoading(measuredPersons.load())
  const person = measuredPersons.list[measuredPersons.indexOf(shown)]
  if (!person) {
    showToast((!measuredPersons.isLoaded && measuredPersons.failure) || '无可用联系人')
    return false
  }
  if (readPerson(person).id !== currentPatient()?.id) await measurePerson(person)
  return true
}
