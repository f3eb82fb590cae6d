import { localTime } from '../../src/platform/dates'
import { type Fields, text } from '../fields'
import { reportsOf } from '../health/reports'
import { type About, noteRead } from '../messages'
import { type Deed, soon } from '../otherSide'
import { film, picture, spoken } from '../sentFiles'
import type { State, User } from '../state'
import type { Doctor } from './doctors'

/** By the session types of requests. */
const titles = {
  1: '商品咨询',
  4: '平台咨询',
  6: '商品订单咨询',
  7: '投诉咨询',
  8: '健康指导',
  9: '报告解读',
} as const

type TalkType = keyof typeof titles

export const isTalkType = (type: number): type is TalkType => type in titles

/** What a message is, by its "message_type". */
export const MessageType = {
  text: 1,
  picture: 2,
  voice: 3,
  video: 4,
  report: 5,
  /** Whether the service was good, yes or no. */
  appraisal: 6,
  order: 7,
  notice: 8,
  product: 9,
  complaint: 11,
  /** Stars for an adviser. */
  rating: 12,
  /** "Please answer", which only its sender sees. */
  urge: 13,
  /** An application that the user may take back. */
  application: 14,
  examination: 16,
} as const

interface TalkMessage {
  id: number
  talk: Talk
  isFromUser: boolean
  /** "message_type" with all that the app shows of it. */
  content: Fields
  time: Date
}

/** What a user and the other side write to each other, outside of consultations. */
export interface Talk {
  /** The session's id. */
  id: number
  user: User
  type: TalkType
  /** The adviser; none for customer service. */
  doctor?: Doctor
  messages: TalkMessage[]
  /** How many of them the user has loaded. */
  seen: number
  /** How many they know of. */
  noticed: number
  /** Whether the user may write now. */
  isOpen: () => boolean
}

const kept = new WeakMap<State, Talk[]>()

export function talksOf(state: State): Talk[] {
  const talks = kept.get(state) ?? []
  kept.set(state, talks)
  return talks
}

export const talkBy = (state: State, id: unknown) => talksOf(state).find((talk) => talk.id === Number(id))

export const messageBy = (state: State, id: unknown) =>
  talksOf(state)
    .flatMap(({ messages }) => messages)
    .find((message) => message.id === Number(id))

/** Begins a talk. The consulting room has it at once; a bought service decides when it's open. */
export function openTalk(
  state: State,
  user: User,
  type: TalkType,
  doctor?: Doctor,
  isOpen: Talk['isOpen'] = () => true,
): Talk {
  const talk: Talk = { id: state.nextId(), user, type, doctor, messages: [], seen: 0, noticed: 0, isOpen }
  talksOf(state).push(talk)
  state.cases.unshift({
    id: String(talk.id),
    title: [titles[type], doctor?.name].filter(Boolean).join(' '),
    acts: () => (talk.messages.length ? actsOf(state, talk) : {}),
  })
  return talk
}

/** The talks of this kind, with this adviser if there is one. */
const talksAbout = (state: State, user: User, type: number, doctorId = 0) =>
  talksOf(state).filter(
    (talk) => talk.user === user && talk.type === type && (!doctorId || talk.doctor?.userId === doctorId),
  )

/** What the user has talked about in this way; the oldest first. They have seen it then. */
export function readHistory(state: State, user: User, type: number, doctorId?: number): TalkMessage[] {
  const talks = talksAbout(state, user, type, doctorId)
  for (const talk of talks) {
    talk.seen = talk.messages.length
    noteRead(user, aboutTalk(talk))
  }
  return talks.flatMap(({ messages }) => messages).sort((a, b) => a.id - b.id)
}

/** How many messages of the other side wait for the user. */
export const unreadIn = (state: State, user: User, type: number, doctorId?: number) =>
  talksAbout(state, user, type, doctorId).flatMap(({ messages, seen }) =>
    messages.slice(seen).filter(({ isFromUser }) => !isFromUser),
  ).length

/** How many of them a mark tells the user of, until they have seen that mark. */
export const newIn = (state: State, user: User, type: number, doctorId: number) =>
  talksAbout(state, user, type, doctorId).flatMap(({ messages, seen, noticed }) =>
    messages.slice(Math.max(seen, noticed)).filter(({ isFromUser }) => !isFromUser),
  ).length

export function notice(state: State, user: User, type: number): void {
  for (const talk of talksAbout(state, user, type)) talk.noticed = talk.messages.length
}

/** How often the other side has answered. */
export const answersIn = ({ messages }: Talk) => messages.filter(({ isFromUser }) => !isFromUser).length

/** The user writes. Left alone, the other side answers a little later. */
export function userSays(state: State, talk: Talk, content: Fields): TalkMessage {
  const message = say(state, talk, true, content)
  const isDue = () => talk.isOpen() && talk.messages.at(-1) === message
  if (!silent.has(Number(content.message_type))) {
    soon(state, 3, isDue, answer(state, talk, { message_type: MessageType.text, content: answerTo(content) }))
  }
  return message
}

/** Cards that the app sends by itself. */
const silent = new Set<number>([MessageType.order, MessageType.product, MessageType.complaint])

function answerTo({ message_type, content }: Fields): string {
  if (message_type === MessageType.report) return '报告已收到：第一秒呼气量比上次好，请继续按计划训练。'
  if (message_type === MessageType.text)
    return `您好，关于“${text(content).slice(0, 20)}”，我们马上为您核实。`
  return '您好，已收到，请稍等。'
}

function say(state: State, talk: Talk, isFromUser: boolean, content: Fields): TalkMessage {
  const message = { id: state.nextId(), talk, isFromUser, content, time: new Date() }
  talk.messages.push(message)
  return message
}

/** What messages about a talk name, and so lead to it. */
export const aboutTalk = ({ type, doctor }: Pick<Talk, 'type' | 'doctor'>): About => [
  2,
  0,
  { session_type: type, doctor_id: doctor?.userId },
]

/** The other side writes, or sends a card. */
export const answer = (state: State, talk: Talk, content: Fields): Deed => ({
  user: talk.user,
  title: talk.doctor ? `${talk.doctor.name}顾问` : '客服',
  content: content.message_type === MessageType.text ? text(content.content) : '发来一条消息',
  about: aboutTalk(talk),
  continues: true,
  do: () => say(state, talk, false, content),
})

/** What the other side can do in a talk, whether it's customer service or an adviser. */
function actsOf(state: State, talk: Talk): Record<string, (text: string) => Deed> {
  const send = (message_type: number, more: Fields) => answer(state, talk, { message_type, ...more })
  const inADay = () => localTime(new Date(Date.now() + 86_400_000))
  return {
    回复: (content) => send(MessageType.text, { content }),
    发图片: () => send(MessageType.picture, { content: picture(state, '训练姿势') }),
    发语音: () => {
      const { address, seconds } = spoken(state, '请每天练习两次，每次十五分钟，感觉头晕就休息一下。')
      return send(MessageType.voice, { content: address, duration: seconds })
    },
    发视频: () => send(MessageType.video, { content: film }),
    通知: (content) => send(MessageType.notice, { content }),
    请评价服务: () => send(MessageType.appraisal, { order_no: inADay() }),
    请给顾问打分: () => send(MessageType.rating, { is_pinglun: 0 }),
    确认申请: () =>
      send(MessageType.application, {
        is_button: 1,
        title_user: '退款申请已提交',
        content_user: '顾问将在24小时内处理，退款会原路退回您的支付账户。',
      }),
    通过审核: () =>
      send(MessageType.examination, {
        examine: 1,
        title_user: '审核已通过',
        content_user: '您可以开始咨询了。',
      }),
    未通过审核: () =>
      send(MessageType.examination, {
        examine: 0,
        title_user: '审核未通过',
        content_user: '费用将退回您的支付账户。',
      }),
  }
}

/** What the app shows of a test that the user sends. */
export function reportCard(state: State, user: User, groupKey: string): Fields {
  const tested = state.persons
    .filter((person) => person.user_id === user.id)
    .flatMap((person) => reportsOf(state, person).map(({ body, time }) => ({ person, body, time })))
    .find(({ body }) => body.group_key === groupKey)
  return { report_key: groupKey, contacts_name: tested?.person.name, report_time: tested?.time }
}

export const sessionRecord = (talk: Talk): Fields => ({
  id: talk.id,
  type: talk.type,
  user_id: talk.user.id,
  end_time: null,
  message_count: answersIn(talk),
})

export function messageRecord(message: TalkMessage): Fields {
  const { id: session_id, user, doctor } = message.talk
  const time = localTime(message.time)
  const { avatar, name, nickname, username } = user.profile
  const adviser = doctor && {
    id: doctor.userId,
    name: doctor.name,
    nickname: doctor.name,
    avatar: doctor.avatar,
    role: '2',
  }
  return {
    id: message.id,
    from_type: message.isFromUser ? 1 : doctor ? 4 : 2,
    from_id: message.isFromUser ? user.id : (doctor?.userId ?? 1),
    session_id,
    message: JSON.stringify(message.content),
    is_sent: 1,
    create_time: time,
    update_time: time,
    delete_time: null,
    user: { id: user.id, avatar, name, nickname, username, role: 1 },
    doctor: adviser ?? null,
    csa: doctor ? {} : { id: 1, name: '客服小雅', group: '1', avatar: '' },
  }
}
