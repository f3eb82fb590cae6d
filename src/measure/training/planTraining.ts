import type { DoneExercise } from '../pages'
import { effectiveSeconds, heartRateSummary, type OximeterWatch } from '../vitals'
import type { TrainingRun } from './TrainingRun'

/** What a training is to the prescription that asked for it. Its report isn't saved yet. */
export function planTraining(
  patientId: number,
  planContentId: number,
  { breathCount, remaining, seconds }: Pick<TrainingRun, 'breathCount' | 'remaining' | 'seconds'>,
  { isUsed, readings, limits }: Pick<OximeterWatch, 'isUsed' | 'readings' | 'limits'>,
): DoneExercise {
  return {
    patientId,
    deviceTraining: true,
    planContentId,
    breathId: 0,
    times: breathCount - remaining,
    totalSeconds: seconds,
    effectiveSeconds: isUsed ? effectiveSeconds(readings, limits.rate) : seconds,
    points: isUsed ? heartRateSummary(readings, limits.rate) : {},
    targetMinutes: 0,
    heartRateLow: 0,
    heartRateHigh: 0,
  }
}

/** For the back end, where the plan hears of it only later and nobody has rated it. */
export function planTrainingRecord(training: DoneExercise) {
  const { patientId, planContentId, times, effectiveSeconds, totalSeconds, points } = training
  return {
    jzrid: patientId,
    plan_content_id: planContentId,
    times,
    effectiveSeconds,
    totalSeconds,
    ...(points.oxygen_heartbeat && { pointAarray: points }),
  }
}
