import type { JsonObject } from '../../api'
import { looseInteger, record, textForm } from '../../api/read'

/** One kind of messages, as the message centre lists it. */
export interface MessageKindRow {
  /** The "one_type" of the back end. */
  kind: string
  /** Empty for a kind that nobody knows yet. */
  title: string
  unread: number
  /** When the newest one came. */
  time: string
}

const Summary = record({
  one_type: textForm.or('1'),
  count: looseInteger.or(1),
  create_time: textForm.or(''),
})

/** Doctors' answers are read in their chats. */
const CONSULTATIONS = '1'

const titles = new Map([
  ['2', '系统通知'],
  ['3', '商品消息'],
  ['4', '互动消息'],
  ['5', '问答消息'],
])

/** The rows for what the back end counts by kind of message. */
export const messageKindRows = (summaries: readonly JsonObject[]): MessageKindRow[] =>
  summaries
    .map((summary) => Summary.fromJson(summary))
    .filter(({ one_type }) => one_type !== CONSULTATIONS)
    .map(({ one_type: kind, count: unread, create_time: time }) => ({
      kind,
      title: titles.get(kind) ?? '',
      unread,
      time,
    }))
