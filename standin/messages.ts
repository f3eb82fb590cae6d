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

export type NewMessage = Pick<Message, 'about' | 'title' | 'content'> &
  Partial<Pick<Message, 'time' | 'isRead'>>

/** What others have done to the user since they last looked, by the key of the message centre's counter. */
export const counterKinds = { fans: 0, comments: 1, shoucang: 2, praise: 3 }
export type Counter = keyof typeof counterKinds

interface Inbox {
  /** The newest first. */
  messages: Message[]
  counters: Record<Counter, number>
}

const inboxes = new WeakMap<User, Inbox>()

export function inboxOf(user: User): Inbox {
  const inbox = inboxes.get(user) ?? {
    messages: [],
    counters: { fans: 0, praise: 0, shoucang: 0, comments: 0 },
  }
  inboxes.set(user, inbox)
  return inbox
}

export function sendMessage(
  state: State,
  user: User,
  { about, title, content, time = new Date(), isRead = false }: NewMessage,
): Message {
  const message = { id: state.nextId(), about, title, content, time, isRead }
  inboxOf(user).messages.unshift(message)
  return message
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
