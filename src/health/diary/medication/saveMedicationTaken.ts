import { apiPost } from '../../../api'
import { currentPatient } from '../../../app/measuredPersons'
import { showToast } from '../../../ui/overlays/toast'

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
  if (!result.ok) showToast(result.errorMsg || '出错了')
  return result.ok
}
