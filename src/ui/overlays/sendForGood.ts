import { lookupText } from '../../platform/texts'
import { type LoadingOptions, whileLoading } from './loading'
import { showToast } from './toast'

/**
 * For what pays for something, or would be there twice if the user went back and sent it once more: once it's on its way there's
 * no going back. Answers nothing where it wouldn't even leave the phone.
 */
export async function sendForGood<Answer>(
  send: () => Promise<Answer>,
  loading?: Pick<LoadingOptions, 'text' | 'showText'>,
): Promise<Answer | undefined> {
  if (navigator.onLine === false) {
    showToast(lookupText('wangluoqingqiucuowu'))
    return undefined
  }
  return whileLoading(send, { ...loading, autoClose: false, allowBack: false })
}
