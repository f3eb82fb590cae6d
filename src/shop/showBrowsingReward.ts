import { type ApiResult, asObject } from '../api'
import { toNumber } from '../api/read'
import { userCenter } from '../session/UserCenterModel'
import { showEarnedPoints } from '../ui/overlays/earnedPoints'

/** Who looks around in a shop now and then earns beans: for that, and for a task of the day. */
export function showBrowsingReward({ ok, data }: ApiResult, label: string) {
  const { jifen, task_jifen } = asObject(asObject(data)?.reward) ?? {}
  if (!ok || !(toNumber(jifen) || toNumber(task_jifen))) return
  // Even a 0 for the task would delay the other reward.
  showEarnedPoints({ data: { jifen, task_jifen: task_jifen || undefined } }, label)
  userCenter.refreshUserInfo()
}
