import { type ApiResult, type JsonObject, LOCAL_FAILURE } from '../../api'
import { log } from '../../platform/log'
import {
  postPlanExecutionData,
  showSaveCacheTrainDataDialog,
  type UnsentResult,
  unsentResults,
  whileClaimed,
} from '../../store'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import type { RatedExercise } from './pages'

/** What the patient felt during an exercise; nothing where all was well. Next to pain, lists are texts with commas. */
export interface SymptomAnswers {
  symptom?: readonly number[] | string
  position?: string
  score?: number
}

/** What the back end wants to know of an exercise that was done and rated. */
export function planExecutionBody(exercise: RatedExercise, answers: SymptomAnswers): JsonObject {
  const { deviceTraining, breathId, totalSeconds, points } = exercise
  return {
    jzrid: exercise.patientId,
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

interface Reported {
  readonly isTaken: boolean
  /** Where it waits on the phone: whether the patient leaves it at that. */
  readonly mayLeave?: boolean
}

/**
 * Tells the back end what was done of a prescription. It waits on the phone until there's an answer; what the back end
 * refuses doesn't, or it would hold back every later task. Who reports the same again keeps its id, so that it counts once.
 */
export async function reportExecution(execution: UnsentResult): Promise<Reported> {
  // Whoever could go on meanwhile might report it twice.
  const reply = await whileLoading(sendExecution(execution), { allowBack: false, autoClose: false })
  if (reply.code === LOCAL_FAILURE)
    return { isTaken: false, mayLeave: await showSaveCacheTrainDataDialog([execution]) }
  if (!reply.ok) showToast(reply.errorMsg || '出错了')
  return { isTaken: reply.ok }
}

function sendExecution(execution: UnsentResult): Promise<ApiResult> {
  const { id, body } = execution
  return whileClaimed(id, async () => {
    // An app that is closed before the answer comes has it still.
    await unsentResults.keep(execution).catch((error) => log('execution could not be kept', error))
    const reply = await postPlanExecutionData(body)
    // A session that is over begins again, and the network comes back.
    if (reply.code !== LOCAL_FAILURE && reply.code !== 401) await unsentResults.remove(id)
    return reply
  })
}
