import { localTime } from '../../src/platform/dates'
import type { Api } from '../api'
import { text, wholeNumber } from '../fields'
import { type Counter, counterKinds, inboxOf, type Message, messageRecord } from '../messages'
import { fail, ok, paged } from '../reply'
import type { User } from '../state'

const kinds = [1, 2, 3, 4, 5]
const ofKind = (user: User, kind: number) => inboxOf(user).messages.filter(({ about }) => about[0] === kind)
const unread = (messages: Message[]) => messages.filter(({ isRead }) => !isRead).length

/** The message centre. */
export function messageRoutes(api: Api): void {
  api.get('appcommon/messagecount', ({ user }) =>
    ok(
      kinds.map((one_type) => {
        const [newest, ...older] = ofKind(user, one_type)
        const count = newest ? unread([newest, ...older]) : 0
        return { one_type, count, create_time: newest ? localTime(newest.time) : '' }
      }),
    ),
  )
  api.get('appcommon/msg/statistical', ({ user }) => ok(inboxOf(user).counters))
  api.delete('appcommon/msg/statistical', ({ data, user }) => {
    for (const [counter, kind] of Object.entries(counterKinds)) {
      if (kind === wholeNumber(data.type, -1)) inboxOf(user).counters[counter as Counter] = 0
    }
    return ok()
  })
  /** As much as the message centre shows; consultations have no row there. */
  api.get('appcommon/msg/new-total', ({ user }) => {
    const { messages, counters } = inboxOf(user)
    const shown = messages.filter(({ about }) => about[0] !== 1)
    return ok({ new_total: Object.values(counters).reduce((sum, count) => sum + count, unread(shown)) })
  })

  api.get('appcommon/messagelist', ({ data, user }) =>
    paged(ofKind(user, wholeNumber(data.one_type)).map(messageRecord), data),
  )
  api.put('appcommon/messageread', ({ data, user }) => {
    const message = inboxOf(user).messages.find(({ id }) => id === wholeNumber(data.id))
    if (message) message.isRead = true
    return ok()
  })
  api.put('appcommon/messagewholeread', ({ data, user }) => {
    for (const message of ofKind(user, wholeNumber(data.one_type))) message.isRead = true
    return ok()
  })
  api.post('appcommon/messagedelete', ({ data, user }) => {
    const inbox = inboxOf(user)
    const left = inbox.messages.filter(({ id }) => text(id) !== text(data.id))
    if (left.length === inbox.messages.length) return fail('该消息已被删除')
    inbox.messages = left
    return ok(null, '删除成功')
  })
}
