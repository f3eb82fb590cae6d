import { type ApiResult, LOCAL_FAILURE } from '../api'
import type { LoadingOptions } from '../ui/overlays/loading'
import { showToast } from '../ui/overlays/toast'
import { lookupText } from '../ui/texts'

/**
 * Sends what pays or earns beans. Without a success it says why and answers nothing; then whoever asked loads anew what
 * beans have to do with, for where the answer was lost on the way they may have been paid all the same.
 */
export async function sendForBeans(send: () => Promise<ApiResult>): Promise<ApiResult | undefined> {
  // It wouldn't even leave the phone.
  if (navigator.onLine === false) {
    showToast(lookupText('wangluoqingqiucuowu'))
    return undefined
  }
  const reply = await send()
  if (reply.ok) return reply
  showToast(reply.code === LOCAL_FAILURE ? '请求可能已提交，请先查看' : reply.refusal)
  return undefined
}

/** Once beans are on their way there's no going back. */
export const paying: LoadingOptions = { autoClose: false, allowBack: false }
