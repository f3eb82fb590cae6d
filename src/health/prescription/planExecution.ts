import type { ApiResult, JsonObject } from '../../api'
import { log } from '../../platform/log'
import { postPlanExecutionData, type UnsentResult, unsentResults, whileClaimed } from '../../store'
import type { RatedExercise } from './pages'

/** What the patient felt during an exercise; nothing where all was well. Next to pain, lists are texts with commas. */
export interface SymptomAnswers {
  symptom?: readonly number[] | string
  position?: string
  score?: number
}

/** What the back end wants to know of an exercise that was done and rated. */
export function planExecutionBody(
  patientId: number,
  exercise: Omit<RatedExercise, 'patientId'>,
  answers: SymptomAnswers,
): JsonObject {
  const { deviceTraining, breathId, totalSeconds, points } = exercise
  return {
    jzrid: patientId,
    plan_content_id: exercise.planContentId,
    borg: exercise.borgScore,
    totalSeconds,
    effectiveSeconds: exercise.effectiveSeconds,
    times: deviceTraining ? exercise.times : Math.max(1, Math.floor(totalSeconds / 60)),
    ...(deviceTraining && breathId !== 0 && { breath_id: breathId }),
    ...answers,
    ...(Object.keys(points).length > 0 && { pointAarray: points }),
  }
}

/** Tells the back end what was done of a prescription. If an earlier try has left it on the phone, it goes from there. */
export function sendPlanExecution({ id, body }: UnsentResult): Promise<ApiResult> {
  return whileClaimed(id, async () => {
    const reply = await postPlanExecutionData(body)
    if (reply.ok) await unsentResults.remove(id).catch((error) => log('upload could not be noted', id, error))
    return reply
  })
}
