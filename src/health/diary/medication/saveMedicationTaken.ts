import { apiGet, apiPost, arrivedBefore, LOCAL_FAILURE, recordsOf, sendCounted } from '../../../api'
import { dateOf } from '../../../platform/dates'
import { currentPatient } from '../../../session/patients'
import { fireEvent } from '../../../ui/events'
import { showToast } from '../../../ui/overlays/toast'
import type { Dose } from '../actionPlan/actionPlanRecords'
import { fetchActionPlan } from '../actionPlan/fetchActionPlan'
import { MedicationTime } from '../dayRecords'
import { timesTaken } from './zones'

/** A dose was recorded, maybe for a page that has closed meanwhile: whatever shows doses loads them again. */
export class MedicationTakenEvent {}

/**
 * Records that medicine was taken, by itself or as a dose of an action plan. `seen` is how many of them the patient sees
 * recorded on that day. Answers whether that worked; why not, the user is told. It's recorded even when the page closes
 * meanwhile.
 */
export async function saveMedicationTaken(date: string, seen: number, dose?: Dose): Promise<boolean> {
  const patientId = currentPatient()?.id ?? 0
  const day = dateOf(date)
  const body = {
    jzrid: patientId,
    date,
    medication_id: dose?.medicationId ?? '0',
    treat_plan_id: dose?.planId ?? 0,
    treat_plan_type: dose?.treatPlanType ?? 0,
  }
  const result = await sendCounted(`doses ${JSON.stringify({ ...body, date: day })}`, {
    seen,
    count: () => countDoses(patientId, day, dose),
    send: () => apiPost('dudiraz/asthma-diary/savemedication', body),
  })
  // Maybe only the answer was lost.
  if (result.ok || result.code === LOCAL_FAILURE) fireEvent(new MedicationTakenEvent())
  if (result === arrivedBefore) showToast('上次用药已记录，如果再次用药请重新点击', true)
  else if (!result.ok) showToast(result.errorMsg || '出错了')
  return result.ok && result !== arrivedBefore
}

async function countDoses(patientId: number, day: string, dose?: Dose): Promise<number> {
  if (dose) return timesTaken(await fetchActionPlan(patientId, day), dose)
  const query = { jzrid: patientId, date: day }
  return recordsOf(await apiGet('dudiraz/asthma-diary/getmedicationlist', query), MedicationTime).length
}
