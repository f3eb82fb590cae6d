import { LogoutEvent } from '../../app/events'
import { onEvent } from '../../ui/events'
import type { ServiceChatKind } from './kinds'

/** What was typed and not sent, until the chat is opened again. The next user of the phone must not read it. */
export const serviceChatDrafts = new Map<ServiceChatKind, string>()

onEvent(LogoutEvent, () => serviceChatDrafts.clear())
