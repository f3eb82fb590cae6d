import { asObject, type JsonObject } from '../../api'

/** What a push message was about; a link can carry the same. */
export interface PushMessage {
  /** What to open; nothing opens the message centre. */
  target: JsonObject
  /** The tab to show beneath it. */
  tab?: number
  /** Counters of the message centre that this message has been counted in. */
  counter?: number
}

export type IncomingLink =
  { kind: 'push'; values: Record<string, string> } | { kind: 'message' | 'share'; target: JsonObject }

/** Reads the address that the app was opened with; one that says nothing is a plain start. */
export function readLink(address: string): IncomingLink | undefined {
  const values = Object.fromEntries(new URL(address).searchParams)
  if (values.extmsg?.trim()) return { kind: 'message', target: readMessage(values.extmsg) }
  if ('share_type' in values) return { kind: 'share', target: readShare(values) }
  if ('one_type' in values || 'session_type' in values || 'sys_msg_id' in values)
    return { kind: 'push', values }
  return undefined
}

/** Messages call the id of their target just "id". */
const idNames: Record<string, string> = {
  1: 'content_id',
  2: 'content_id',
  4: 'content_id',
  6: 'pk_id',
  7: 'tribe_id',
  15: 'topic_id',
  131: 'topic_id',
}

function readMessage(text: string): JsonObject {
  const message = parseObject(text)
  const type = String(message.type ?? '')
  const idName = idNames[type]
  return {
    ...message,
    ...(idName && { [idName]: message.id }),
    ...(type === '126' && { have_report: message.have_report ?? 0 }),
  }
}

export function parseObject(text: string): JsonObject {
  try {
    return asObject(JSON.parse(text)) ?? {}
  } catch {
    return {}
  }
}

function readShare({ share_type, ...values }: Record<string, string>): JsonObject {
  switch (share_type) {
    case '7':
      return { type: values.content_type ?? 1, content_id: values.content_id }
    case '9':
      return { type: 7, tribe_id: values.tribe_id }
    case '11':
    case '15':
      return { type: 6, pk_id: values.pk_id }
    default:
      return { type: share_type }
  }
}

const chats: Record<string, number> = { 1: 140, 4: 141, 6: 142, 7: 143, 8: 144, 9: 145 }

/** Of notices that name their target: what each subtype opens. */
const notices: Record<string, number> = {
  7: 137,
  10: 4,
  12: 152,
  14: 145,
  16: 7,
  29: 155,
  31: 122,
  35: 6,
  36: 157,
  37: 6,
  39: 105,
  40: 109,
  41: 101,
  44: 104,
  45: 105,
  46: 106,
  47: 107,
  48: 118,
  49: 121,
  50: 116,
  51: 113,
  52: 110,
  53: 114,
  54: 111,
  55: 115,
  56: 112,
  57: 117,
  58: 119,
  59: 120,
  60: 123,
  61: 124,
  62: 125,
  63: 126,
  64: 127,
  65: 128,
  66: 129,
  67: 130,
  68: 131,
  69: 132,
  70: 133,
  71: 134,
  72: 139,
  73: 147,
  74: 150,
  75: 153,
  76: 154,
  77: 156,
  78: 164,
  79: 165,
  80: 151,
}

const MY_TAB = 3

/** Of messages that the app's sprite spoke. */
const spriteMessages: Record<string, { type: number; tab?: number }> = {
  1: { type: 1 },
  2: { type: 2 },
  3: { type: 135 },
  4: { type: 138, tab: MY_TAB },
  5: { type: 4, tab: MY_TAB },
  6: { type: 136, tab: MY_TAB },
  7: { type: 166, tab: MY_TAB },
  8: { type: 108 },
}

const socialNotices: Record<string, { type: number; counter: number }> = {
  5: { type: 158, counter: 0 },
  6: { type: 160, counter: 3 },
  8: { type: 159, counter: 0 },
}

const orderNotices: Record<string, number> = { 2: 162, 4: 163 }

export function readPush(values: JsonObject): PushMessage {
  if ('session_type' in values) {
    return { target: { ...values, type: chats[String(values.session_type)] ?? 146 } }
  }
  const subtype = String(values.tow_type)
  switch (String(values.one_type)) {
    case '2':
      return { target: { have_report: 0, ...values, ...noticeIds(values), type: notices[subtype] } }
    case '3':
      return { target: { type: orderNotices[subtype] ?? 161 } }
    case '4': {
      const { type, counter } = socialNotices[subtype] ?? {}
      return { target: { type }, counter }
    }
    case '7': {
      const { type, tab } = spriteMessages[subtype] ?? {}
      return { target: { content_id: values.activity_id, ...values, type }, tab }
    }
    default:
      return { target: {} }
  }
}

function noticeIds({ pk_id, pkId, content_id, activity_id }: JsonObject): JsonObject {
  return { pk_id: pk_id ?? pkId, content_id: content_id ?? activity_id }
}
