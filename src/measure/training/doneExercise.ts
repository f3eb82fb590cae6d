import { type UnsentResult, unsentResult } from '../../store'
import type { DoneExercise } from '../pages'
import { effectiveSeconds, heartRateSummary, type OximeterWatch } from '../vitals'
import type { TrainingRun } from './TrainingRun'

/** A training as the prescription that asked for it counts it. Its report isn't saved yet. */
export function doneTraining(
  { id, patientId, planContentId }: Pick<DoneExercise, 'id' | 'patientId' | 'planContentId'>,
  { breathCount, remaining, seconds }: Pick<TrainingRun, 'breathCount' | 'remaining' | 'seconds'>,
  { isUsed, readings, limits }: Pick<OximeterWatch, 'isUsed' | 'readings' | 'limits'>,
): DoneExercise {
  return {
    id,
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

/** What the patient says of an exercise. Without symptoms all was well; next to pain, lists are texts with commas. */
export interface ExerciseRating {
  readonly borg: number
  readonly symptom?: readonly number[] | string
  readonly position?: string
  readonly score?: number
}

/** What a plan hears of an exercise. Whoever doesn't rate it has done it all the same. */
export function executionOf(exercise: DoneExercise, rating?: ExerciseRating): UnsentResult {
  const { id, patientId, deviceTraining, breathId, totalSeconds, points } = exercise
  const { borg, ...symptoms } = rating ?? {}
  const body = {
    jzrid: patientId,
    plan_content_id: exercise.planContentId,
    ...(borg !== undefined && { borg }),
    totalSeconds,
    effectiveSeconds: exercise.effectiveSeconds,
    times: deviceTraining ? exercise.times : Math.max(1, Math.floor(totalSeconds / 60)),
    ...(deviceTraining && breathId !== 0 && { breath_id: breathId }),
    ...symptoms,
    ...(Object.keys(points).length > 0 && { pointAarray: points }),
  }
  return unsentResult(deviceTraining ? 'CacheTypePlanTrain' : 'CacheTypePlan', patientId, body, id)
}
