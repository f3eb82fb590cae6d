import { effectiveSeconds, type HeartRateSummary, heartRateSummary, type OximeterWatch } from '../vitals'
import type { TrainingRun } from './TrainingRun'

/** What a training was to the plan that asked for it. */
export interface PlanTraining {
  readonly breaths: number
  readonly totalSeconds: number
  /** While the heart beat as it should; without an oximeter all of them. */
  readonly effectiveSeconds: number
  readonly heartRates?: HeartRateSummary
}

export function planTraining(
  { breathCount, remaining, seconds }: Pick<TrainingRun, 'breathCount' | 'remaining' | 'seconds'>,
  { isUsed, readings, limits }: Pick<OximeterWatch, 'isUsed' | 'readings' | 'limits'>,
): PlanTraining {
  const { upper } = limits.rate
  return {
    breaths: breathCount - remaining,
    totalSeconds: seconds,
    effectiveSeconds: isUsed ? effectiveSeconds(readings, upper) : seconds,
    heartRates: isUsed ? heartRateSummary(readings, upper) : undefined,
  }
}

/** The same for the back end, where the plan hears of it only later. */
export function planTrainingRecord(personId: number, planContentId: number, training: PlanTraining) {
  const { breaths, totalSeconds, effectiveSeconds, heartRates } = training
  return {
    jzrid: personId,
    plan_content_id: planContentId,
    times: breaths,
    effectiveSeconds,
    totalSeconds,
    ...(heartRates && { pointAarray: heartRates }),
  }
}
