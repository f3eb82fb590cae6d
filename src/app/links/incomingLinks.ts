import { apiDelete, type JsonObject } from '../../api'
import { readUserId } from '../../api/identity'
import { followedLink, forgetLink, noteLink } from '../../navigation/followedLink'
import { isMeasuring, makeWay } from '../../navigation/navigator'
import { startAddress } from '../../navigation/startAddress'
import { log } from '../../platform/log'
import { isLoggedIn } from '../../session/session'
import { markMessageRead } from '../../session/unreadMessages'
import { showToast } from '../../ui/overlays/toast'
import { subjectOf } from './messageMeanings'
import { navigateToPageWithShareType } from './navigateToPageWithShareType'
import { openMessage } from './openMessage'
import { readLink } from './readLink'
import type { OpeningOptions } from './targets'

/** Chrome hands an installed app the links that are opened while it runs, and the one that started it. */
interface LaunchQueue {
  setConsumer(receive: (launch: { targetURL?: string }) => void): void
}

/** The home shell, which comes anew after each login, takes the link that led to it or to the app's start, and later ones. */
export function startLinkListening() {
  const { launchQueue } = window as { launchQueue?: LaunchQueue }
  launchQueue?.setConsumer(({ targetURL = '' }) => {
    const isStart = targetURL === startAddress.toBeTold
    startAddress.toBeTold = ''
    if (targetURL && !isStart) handleIncomingLink(targetURL)
  })
  // A reload must not open it again.
  if (location.search) history.replaceState(history.state, '', location.pathname)
  if (startAddress.toOpen) noteLink(startAddress.toOpen, true, startAddress.userId)
  startAddress.toOpen = ''
  const { address, waits, userId } = followedLink
  const isAnothers = userId !== 0 && userId !== readUserId()
  // Whose session was refused before it could open has yet to log in again.
  if (isAnothers && !isLoggedIn()) return
  forgetLink()
  if (waits && !isAnothers && address.includes('?')) handleIncomingLink(address)
}

export function handleIncomingLink(address: string) {
  const link = readLink(address)
  if (!link || mustWait()) return
  log('opened with a link', link.kind)
  if (link.kind === 'push') return openPushMessage(link.values, { fromLink: address })
  if (link.kind === 'message') makeWay()
  navigateToPageWithShareType(link.target, { fromLink: address })
}

/** A link may be opened in another app, or touched by mistake, while a training goes on. */
function mustWait(): boolean {
  if (!isMeasuring()) return false
  showToast('请先结束当前的检测或训练')
  return true
}

const PAUSE = 500
let lastPush = -PAUSE

/**
 * Tells the back end that a message was seen, and opens what it is about; what nobody knows leads to the message centre.
 * The same one may arrive twice at once.
 */
export function openPushMessage(message: JsonObject, options?: OpeningOptions) {
  if (mustWait()) return
  const now = performance.now()
  if (now - lastPush < PAUSE) return
  lastPush = now
  if (isLoggedIn()) acknowledge(message)
  const subject = subjectOf(message)
  openMessage(subject.isKnown ? subject : { ...subject, target: {} }, options)
}

/** A row of the message centre names itself; a link names the row. */
function acknowledge(message: JsonObject) {
  const id = Number('desc' in message ? message.id : message.sys_msg_id)
  if (id) markMessageRead(id)
  const spoken = String(message.one_type) === '7' && Number(message.sprite_message_id)
  if (spoken) apiDelete('user/sprites/delspeak', { apptype: 2, id: spoken })
}
