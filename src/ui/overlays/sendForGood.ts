import type { ApiResult } from '../../api'
import { lookupText } from '../../platform/texts'
import { type LoadingOptions, whileLoading } from './loading'
import { showToast } from './toast'

/** Sends what pays for something: once it's on its way there's no going back. Answers nothing where it wouldn't even leave the phone. */
export async function sendForGood(
  post: () => Promise<ApiResult>,
  loading?: Pick<LoadingOptions, 'text' | 'showText'>,
): Promise<ApiResult | undefined> {
  if (navigator.onLine === false) {
    showToast(lookupText('wangluoqingqiucuowu'))
    return undefined
  }
  return whileLoading(post, { ...loading, autoClose: false, allowBack: false })
}
