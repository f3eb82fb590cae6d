import { type ApiResult, asObject } from '../../../api'
import { readable } from '../../../api/readable'
import { Medication } from '../actionPlan/actionPlanRecords'
import { showMedicationWarning } from './showMedicationWarning'

/**
 * What the patient has just told the back end may call for medicine at once. It says so in its answer, on whatever page the
 * patient is by then. Callers know the name from before: nobody is measured any more where the session has ended meanwhile.
 */
export function warnIfNeeded({ data }: ApiResult, name?: string) {
  const { alert_text: text, alert_drug: medications } = asObject(data) ?? {}
  if (typeof text !== 'string' || !text) return
  showMedicationWarning(text, readMedications(medications), name)
}

/** What can't be read must not cost the patient the warning. */
function readMedications(list: unknown): Medication[] {
  try {
    return readable(Array.isArray(list) ? list : [], Medication.fromJson)
  } catch {
    return []
  }
}
