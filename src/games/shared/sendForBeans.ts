import { type ApiResult, LOCAL_FAILURE } from '../../api'
import { userCenter } from '../../session/UserCenterModel'
import { sendForGood } from '../../ui/overlays/sendForGood'
import { showToast } from '../../ui/overlays/toast'

/** For an answer that can't be had: beans may have been paid all the same. */
export const MAY_BE_DONE = '请求可能已提交，请先查看'

/**
 * Sends what pays or earns beans, and loads the balance anew. It says why where that fails, and answers nothing where the
 * request hasn't left the phone. With `LOCAL_FAILURE` the answer was lost, and beans may have been paid all the same:
 * whoever asked loads anew what tells.
 */
export async function sendForBeans(send: () => Promise<ApiResult>): Promise<ApiResult | undefined> {
  const reply = await sendForGood(send)
  if (!reply) return undefined
  userCenter.refreshUserInfo()
  if (!reply.ok) showToast(reply.code === LOCAL_FAILURE ? MAY_BE_DONE : reply.refusal)
  return reply
}
