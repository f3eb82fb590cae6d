import { readToken } from '../../api'
import { writeStoredBool } from '../../platform/stored'
import { beginUserSession } from '../../session/session'
import { showToast } from '../../ui/overlays/toast'
import { requestWechatBindPhone } from '../requests'

/**
 * Binds a phone to a WeChat account and logs in: the back end renews the token along with its answer. Answers which
 * account the phone belongs to now, or nothing when it was refused.
 */
export async function bindPhone(
  { phone, code }: { phone: string; code: string },
  unionid: string,
  signal?: AbortSignal,
): Promise<'known account' | 'new account' | undefined> {
  const result = await requestWechatBindPhone(phone, code, unionid, signal)
  if (result.code !== 1 && result.code !== 2) {
    showToast(result.refusal)
    return undefined
  }
  const isNew = result.code === 2
  writeStoredBool('newregist', isNew)
  await beginUserSession(readToken(), signal)
  showToast('绑定成功！')
  return isNew ? 'new account' : 'known account'
}
