import { ApiResult, LOCAL_FAILURE } from '../../api'
import {
  findArrived,
  keepOnPhone,
  type PeakFlowBody,
  PeakFlowSavedEvent,
  postPeakFlow,
  unsentResult,
  unsentResults,
  whileClaimed,
} from '../../store'
import { fireEvent } from '../../ui/events'

/** Saves what the trainer has measured. What can't be saved waits on the phone. */
export async function saveMeasuredPeakFlow(body: PeakFlowBody & { jzrid: number }): Promise<ApiResult> {
  const unsaved = unsentResult('CacheTypePeakFlow', body.jzrid, body)
  await keepOnPhone(unsaved)
  const answer = await whileClaimed(unsaved.id, async () => {
    const answer = await postPeakFlow(body)
    const isSaved = answer.ok || (answer.code === LOCAL_FAILURE && (await findArrived(body)))
    if (!isSaved) return answer
    await unsentResults.remove(unsaved.id)
    return new ApiResult({})
  })
  if (answer.ok) fireEvent(new PeakFlowSavedEvent())
  return answer
}
