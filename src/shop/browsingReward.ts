import { type ApiResult, asObject } from '../api'
import { showEarnedPoints } from '../ui/overlays/earnedPoints'

/** Who looks around in a shop now and then earns beans: for that, and for a task of the day. */
export function showBrowsingReward({ ok, data }: ApiResult, label: string) {
  const { jifen, task_jifen } = asObject(asObject(data)?.reward) ?? {}
  // Even a 0 for the task would delay the other reward.
  if (ok) showEarnedPoints({ data: { jifen, task_jifen: task_jifen || undefined } }, label)
}
