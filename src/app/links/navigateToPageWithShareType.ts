import type { JsonObject } from '../../api'
import { MessageCentrePage } from '../../navigation/appPages'
import { openPage } from '../../navigation/navigator'
import { noteLink } from '../../navigation/startAddress'
import { ensureLoggedIn } from '../../session/session'
import { MessageInfo } from './MessageInfo'
import { type OpeningOptions, openTarget, type TargetName, targetName } from './targets'

const withoutLogin: readonly (TargetName | undefined)[] = [
  'community',
  'shop',
  'product',
  'pointsGoods',
  'untitledWebPage',
  'webPage',
  'nothing',
]

const openMessageCentre = async () => {
  await openPage(MessageCentrePage)
  return '未知类型'
}

/** Opens what a message, a link or an advert is about; what the app doesn't know leads to the message centre. */
export async function navigateToPageWithShareType(messageInfo: JsonObject, options: OpeningOptions = {}) {
  const info = new MessageInfo(messageInfo)
  const name = targetName(info.text('type'))
  if (!withoutLogin.includes(name)) {
    const maySee = ensureLoggedIn()
    noteLink(options.fromLink ?? '', !maySee)
    if (!maySee) return
  }
  const opened = name ? openTarget(name, info, options) : openMessageCentre()
  if (opened instanceof Promise) options.onResult?.(await opened)
}
