import { apiGet, asObject } from '../../api'
import { any, looseInteger, type RecordOf, record, textForm } from '../../api/read'
import type { RequestOptions } from '../../api/request'
import { UserError } from '../../platform/UserError'

/** How the socket and the history number what is sent. */
export const MessageKind = { text: 1, picture: 2, voice: 3, video: 4, system: 5, report: 6 } as const

/** Nothing in it can keep it from being read: what is wrong with one message must not cost the user the others. */
const TalkEntry = record({
  id: textForm.or(''),
  kind: looseInteger.from('nrtype'),
  /** A text, the key of a file in the store, or the group key of a test. */
  content: textForm.or('').from('nr'),
  md5: textForm,
  /** Of a voice message. */
  seconds: looseInteger.from('attribute'),
  /** The user id as a text, or it's nobody's. */
  sender: any.from('user_id'),
  time: textForm.from('servertime'),
})
export type TalkEntry = RecordOf<typeof TalkEntry>

/** Where messages go, and the pictures of the two who write them. */
const ChatRecord = record({
  chatid: any,
  doctorsid: any,
  user_avatar: textForm,
  doctor_avatar: textForm,
})
export type ChatRecord = RecordOf<typeof ChatRecord>

/** What a patient and a doctor have said to each other, the oldest first. */
export interface Talk {
  chat: ChatRecord
  entries: readonly TalkEntry[]
  /** When it was asked for, in milliseconds since 1970. */
  asked: number
}

export async function fetchTalk(orderNo: string, options: RequestOptions): Promise<Talk> {
  const asked = Date.now()
  const result = await apiGet('veridaza/inquiry/chat/record', { order_no: orderNo }, options)
  const data = asObject(result.orThrow())
  if (!data) throw new UserError()
  const list = Array.isArray(data.chatlist) ? data.chatlist : []
  return {
    chat: ChatRecord.fromJson(asObject(data.chat) ?? {}),
    entries: list.map((json, at) => {
      const entry = TalkEntry.fromJson(asObject(json) ?? {})
      // The list only grows, so its place tells a message apart too.
      return { ...entry, id: entry.id || `#${at}` }
    }),
    asked,
  }
}

export const saysEnd = ({ kind, content }: TalkEntry) =>
  kind === MessageKind.system && content === 'wenzhenend'

/** Voice messages and videos are played, all others read or looked at. */
export const isPlayed = ({ kind }: { kind?: number }) =>
  kind === MessageKind.voice || kind === MessageKind.video
