import { apiPost, LOCAL_FAILURE } from '../../../api'
import { currentPatient } from '../../../app/measuredPersons'
import { fireEvent } from '../../../ui/events'
import { showToast } from '../../../ui/overlays/toast'

/** A dose was recorded, maybe for a page that has closed meanwhile: whatever shows doses loads them again. */
export class MedicationTakenEvent {}

interface Dose {
  medicationId: string
  planId: number
  treatPlanType: number
}

/**
 * Records that medicine was taken, by itself or as a dose of an action plan. Answers whether that worked; why not, the user
 * is told. It's recorded even when the page closes meanwhile.
 */
export async function saveMedicationTaken(
  date: string,
  { medicationId, planId, treatPlanType }: Dose = { medicationId: '0', planId: 0, treatPlanType: 0 },
): Promise<boolean> {
  const result = await apiPost('dudiraz/asthma-diary/savemedication', {
    jzrid: currentPatient()?.id,
    date,
    medication_id: medicationId,
    treat_plan_id: planId,
    treat_plan_type: treatPlanType,
  })
  // Maybe only the answer was lost: whoever doesn't see the dose records it once more.
  if (result.ok || result.code === LOCAL_FAILURE) fireEvent(new MedicationTakenEvent())
  if (!result.ok) showToast(result.errorMsg || '出错了')
  return result.ok
}
