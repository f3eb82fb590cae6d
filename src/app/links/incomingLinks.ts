import { apiDelete, apiPut, type JsonObject } from '../../api'
import { log } from '../../platform/log'
import { fireEvent } from '../../ui/events'
import { showToast } from '../../ui/overlays/toast'
import { ChangeTabBarToHomePageEvent } from '../events'
import { isMeasuring, makeWay } from '../navigation/navigator'
import { readUserId } from '../UserCenterModel'
import {
  namesItsTarget,
  navigateToPageWithShareType,
  type OpeningOptions,
} from './navigateToPageWithShareType'
import { readLink, readPush } from './readLink'
import { startAddress } from './startAddress'

/** Chrome hands an installed app the links that are opened while it runs, and the one that started it. */
interface LaunchQueue {
  setConsumer(receive: (launch: { targetURL?: string }) => void): void
}

/** The home shell, which comes anew after each login, takes the link that the app was opened with, and later ones. */
export function startLinkListening() {
  const { launchQueue } = window as { launchQueue?: LaunchQueue }
  launchQueue?.setConsumer(({ targetURL = '' }) => {
    const isStart = targetURL === startAddress.toBeTold
    startAddress.toBeTold = ''
    if (targetURL && !isStart) handleIncomingLink(targetURL)
  })
  const address = startAddress.toOpen
  startAddress.toOpen = ''
  if (!address.includes('?')) return
  // A reload must not open it again.
  history.replaceState(history.state, '', location.pathname)
  handleIncomingLink(address)
}

export function handleIncomingLink(address: string) {
  const link = readLink(address)
  if (!link || mustWait()) return
  log('opened with a link', link.kind)
  if (link.kind === 'push') return openPushMessage(link.values, { fromLink: true })
  if (link.kind === 'message') makeWay()
  navigateToPageWithShareType(link.target, { fromLink: true })
}

/** A link may be opened in another app, or touched by mistake, while a training goes on. */
function mustWait(): boolean {
  if (!isMeasuring()) return false
  showToast('请先结束当前的检测或训练')
  return true
}

const PAUSE = 500
let lastPush = -PAUSE

/** Tells the back end that the message was seen, and opens what it is about. The same one may arrive twice at once. */
export function openPushMessage(values: JsonObject, options?: OpeningOptions) {
  if (mustWait()) return
  const now = performance.now()
  if (now - lastPush < PAUSE) return
  lastPush = now
  const { target, tab, counter } = readPush(values)
  acknowledge(values, counter)
  if (tab !== undefined && namesItsTarget(target)) {
    makeWay()
    fireEvent(new ChangeTabBarToHomePageEvent(tab))
  }
  navigateToPageWithShareType(target, options)
}

function acknowledge({ sys_msg_id, one_type, sprite_message_id }: JsonObject, counter?: number) {
  if (Number(sys_msg_id)) apiPut('appcommon/messageread', { id: String(sys_msg_id), uid: readUserId() })
  if (counter !== undefined) apiDelete('appcommon/msg/statistical', { type: counter })
  const spoken = String(one_type) === '7' && Number(sprite_message_id)
  if (spoken) apiDelete('user/sprites/delspeak', { apptype: 2, id: spoken })
}
