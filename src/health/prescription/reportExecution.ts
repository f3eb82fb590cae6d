import type { ApiResult, JsonObject } from '../../api'
import { keepMeasured, uploadBreathReport } from '../../measure/trainer'
import { type CacheType, isRefused, postPlanExecutionData, showSaveCacheTrainDataDialog } from '../../store'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'

/**
 * Tells the back end what was done of a prescription. Where the network fails, it waits on the phone. What the back end
 * refuses doesn't: it would stand in the way of every later task.
 */
export async function reportExecution(type: CacheType, patientId: number, done: JsonObject): Promise<void> {
  const isTaken = (reply: ApiResult) => reply.ok || isRefused(reply)
  const execution = await keepMeasured({ jzrid: patientId, ...done }, type, patientId)
  const reply = await whileLoading(uploadBreathReport(execution, { post: postPlanExecutionData, isTaken }))
  if (!isTaken(reply)) await showSaveCacheTrainDataDialog([execution])
  else if (!reply.ok) showToast(reply.errorMsg || '出错了')
}
