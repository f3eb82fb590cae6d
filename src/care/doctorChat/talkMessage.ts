import { readUserId } from '../../api/identity'
import { momentOf } from '../../platform/dates'
import type { ChatContent, ChatMessage } from '../chat'
import type { Outgoing } from './Outbox'
import { type ChatRecord, MessageKind, saysEnd, type TalkEntry } from './Talk'

/** A lung-function test that one shows the other. */
export interface ReportLink {
  kind: 'report'
  groupKey: string
}

export type TalkMessage = ChatMessage<ReportLink>

/** `address` is that of a file; none as long as the sender's phone is still at it. */
export function messageOf(entry: TalkEntry, chat: ChatRecord, address?: string): TalkMessage {
  const isOwn = entry.sender === String(readUserId())
  return {
    id: entry.id,
    isOwn,
    avatar: isOwn ? chat.user_avatar : chat.doctor_avatar,
    time: momentOf(entry.time) ?? Date.now(),
    content: saysEnd(entry) ? { kind: 'notice', text: '问诊结束' } : contentOf(entry, address),
  }
}

export function outgoingMessage(message: Outgoing, chat: ChatRecord, address?: string): TalkMessage {
  return {
    id: message.id,
    isOwn: true,
    avatar: chat.user_avatar,
    time: message.time,
    content: contentOf(message, address),
    delivery: message.hasFailed ? 'failed' : 'underWay',
  }
}

type Sent = Pick<TalkEntry, 'kind' | 'seconds'> & { content?: string }

function contentOf({ kind, content = '', seconds }: Sent, address?: string): ChatContent | ReportLink {
  switch (kind) {
    case MessageKind.text:
      return { kind: 'text', text: content }
    case MessageKind.system:
      return { kind: 'notice', text: content }
    case MessageKind.report:
      return { kind: 'report', groupKey: content }
    case MessageKind.picture:
      return address ? { kind: 'picture', address } : notYetThere
    case MessageKind.voice:
      return address ? { kind: 'voice', address, seconds } : notYetThere
    case MessageKind.video:
      return address ? { kind: 'video', address } : notYetThere
    default:
      return { kind: 'unknown' }
  }
}

const notYetThere = { kind: 'unknown', text: '发送中' } as const
