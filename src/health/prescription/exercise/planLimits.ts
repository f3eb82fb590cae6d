import { apiGet, recordsOf } from '../../../api'
import { looseInteger, record, textForm } from '../../../api/read'
import type { VitalLimits } from '../../../measure/vitals'

/** No heart reaches this upper limit. */
export const STANDARD_LIMITS: VitalLimits = {
  oxygen: { lower: 90, upper: 100 },
  rate: { lower: 60, upper: 255 },
}

const PlanLimit = record({ field: textForm, min: looseInteger, max: looseInteger })

const names: Record<string, keyof VitalLimits> = { bOxygen: 'oxygen', bRate: 'rate' }

/** Those that the doctor has set for a patient's exercises. One that is missing or can't be read is the standard one. */
export async function fetchPlanLimits(patientId: number, signal: AbortSignal): Promise<VitalLimits> {
  const reply = await apiGet('partner/prescribe-health/plan-bound-data', { jzrid: patientId }, { signal })
  const limits = { ...STANDARD_LIMITS }
  for (const { field = '', min, max } of recordsOf(reply, PlanLimit)) {
    const name = names[field]
    if (!name) continue
    const { lower, upper } = STANDARD_LIMITS[name]
    limits[name] = { lower: min || lower, upper: max || upper }
  }
  return limits
}
