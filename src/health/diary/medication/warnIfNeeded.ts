import { type ApiResult, asObject } from '../../../api'
import { readable } from '../../../api/readable'
import { patients } from '../../../session/patients'
import { Medication } from '../actionPlan/actionPlanRecords'
import { showMedicationWarning } from './showMedicationWarning'

/**
 * What the patient has just told the back end may call for medicine at once. It says so in its answer, on whatever page the
 * patient is by then.
 */
export function warnIfNeeded({ data }: ApiResult, patientId?: number) {
  const { alert_text: text, alert_drug: medications } = asObject(data) ?? {}
  if (typeof text !== 'string' || !text) return
  const name = patients.list.find(({ id }) => id === patientId)?.name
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
