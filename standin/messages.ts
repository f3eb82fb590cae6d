import { localTime } from '../src/platform/dates'
import type { Fields } from './fields'
import type { State, User } from './state'

/** What a message is about: its "one_type" and "tow_type", and the values of its "desc". */
export type About = [kind: number, subtype: number, desc?: Fields]

export interface Message {
  id: number
  about: About
  title: string
  content: string
  time: Date
  isRead: boolean
}

export interface NewMessage extends Pick<Message, 'about' | 'title' | 'content'> {
  time?: Date
  isRead?: boolean
  /** It takes the place of the earlier one about the same: a talk has one message, with what was said last. */
  continues?: boolean
}

const inboxes = new WeakMap<User, Message[]>()

/** The newest first. */
export const messagesOf = (user: User): readonly Message[] => inboxes.get(user) ?? []

export const removeMessage = (user: User, message: Message) =>
  inboxes.set(
    user,
    messagesOf(user).filter((one) => one !== message),
  )

const messagesAbout = (user: User, about: About) =>
  messagesOf(user).filter((message) => JSON.stringify(message.about) === JSON.stringify(about))

export function sendMessage(state: State, user: User, { continues, ...told }: NewMessage): Message {
  const message = { id: state.nextId(), time: new Date(), isRead: false, ...told }
  if (continues) for (const earlier of messagesAbout(user, told.about)) removeMessage(user, earlier)
  inboxes.set(user, [message, ...messagesOf(user)])
  return message
}

/** The user has read elsewhere what they were told. */
export function noteRead(user: User, about: About): void {
  for (const message of messagesAbout(user, about)) message.isRead = true
}

export function messageRecord({ id, about, title, content, time, isRead }: Message): Fields {
  const [one_type, tow_type, desc] = about
  return {
    id,
    one_type,
    tow_type,
    title,
    content,
    create_time: localTime(time),
    is_read: isRead ? 1 : 0,
    desc: desc ? JSON.stringify(desc) : '',
  }
}
