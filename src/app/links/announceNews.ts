import { apiGet, responseDataList } from '../../api'
import { readUserId } from '../../api/identity'
import { isMeasuring } from '../../navigation/navigator'
import { readStoredString, writeStoredString } from '../../platform/stored'
import { isLoggedIn } from '../../session/session'
import { showToast, toastsRead } from '../../ui/overlays/toast'
import { openPushMessage } from './incomingLinks'

const SYSTEM_NOTICES = '2'

/**
 * A browser gets no push messages: the newest notice is read, and announced once, when the app opens or returns. The signal is
 * that of the home shell, without which nobody is to be led anywhere.
 */
export async function announceNews(signal: AbortSignal) {
  if (!isLoggedIn()) return
  const uid = String(readUserId())
  const newest = { uid, one_type: SYSTEM_NOTICES, page: 1, pagecount: 1 }
  const result = await apiGet('appcommon/messagelist', newest, { isQuiet: true, signal })
  const [message] = responseDataList(result)
  await toastsRead()
  signal.throwIfAborted()
  // It's for whoever was logged in when it was asked for.
  if (isMeasuring() || !message || Number(message.is_read) || uid !== String(readUserId())) return
  const key = `${uid} ${message.id}`
  if (key === readStoredString('announcedMessage')) return
  writeStoredString('announcedMessage', key)
  const text = [message.title, '点击查看'].filter(Boolean).join('，')
  showToast(text, true, () => openPushMessage({ desc: '', ...message }))
}
