/*
 * Serves the message centre from two sources: the user's stored messages, and counters of
 * reactions that newsIn works out. Messages carry their own isRead flag, which the routes set in
 * place. A counter has no such flag: noteLook records that the user has looked, and later counts
 * start from there.
 */
import { localTime } from '../../src/platform/dates'
import type { Api } from '../api'
import { counterNames, counters, newsIn, noteLook } from '../community/reactions'
import { wholeNumber } from '../fields'
import { type Message, messageRecord, messagesOf, removeMessage } from '../messages'
import { fail, ok, paged } from '../reply'
import type { User } from '../state'

const kinds = [1, 2, 3, 4, 5]
/**
 * The first element of `about` is the kind that the app asks for as one_type.
 */
const ofKind = (user: User, kind: number) => messagesOf(user).filter(({ about }) => about[0] === kind)
const unread = (messages: Message[]) => messages.filter(({ isRead }) => !isRead).length

/** The message centre. */
export function messageRoutes(api: Api): void {
  const { state } = api
  api.get('appcommon/messagecount', ({ user }) =>
    ok(
      kinds.map((one_type) => {
        const messages = ofKind(user, one_type)
        // Takes the first message, so this relies on messagesOf putting the newest first.
        const [newest] = messages
        return { one_type, count: unread(messages), create_time: newest ? localTime(newest.time) : '' }
      }),
    ),
  )
  const newsOf = (user: User) => counterNames.map((name) => [name, newsIn(state, user, name)] as const)
  api.get('appcommon/msg/statistical', ({ user }) => ok(Object.fromEntries(newsOf(user))))
  api.delete('appcommon/msg/statistical', ({ data, user }) => {
    // These types are numbered apart from one_type: type 3 clears praise, though the message about
    // a like has one_type 4. A type without a counter changes nothing and still gets ok.
    const name = counterNames.find((one) => counters[one].kind === wholeNumber(data.type, -1))
    if (name) noteLook(user, name)
    return ok()
  })
  /** As much as the message centre shows; consultations have no row there. */
  api.get('appcommon/msg/new-total', ({ user }) => {
    const shown = messagesOf(user).filter(({ about }) => about[0] !== 1)
    // The sum starts from the unread messages, so two of them and one new like give 3.
    return ok({ new_total: newsOf(user).reduce((sum, [, count]) => sum + count, unread(shown)) })
  })

  api.get('appcommon/messagelist', ({ data, user }) =>
    paged(ofKind(user, wholeNumber(data.one_type)).map(messageRecord), data),
  )
  const messageBy = (user: User, id: unknown) =>
    messagesOf(user).find((message) => message.id === wholeNumber(id))
  api.put('appcommon/messageread', ({ data, user }) => {
    const message = messageBy(user, data.id)
    if (message) message.isRead = true
    return ok()
  })
  api.put('appcommon/messagewholeread', ({ data, user }) => {
    for (const message of ofKind(user, wholeNumber(data.one_type))) message.isRead = true
    return ok()
  })
  api.post('appcommon/messagedelete', ({ data, user }) => {
    const message = messageBy(user, data.id)
    // Unlike marking as read, deleting an unknown id is answered as a failure.
    if (!message) return fail('该消息已被删除')
    removeMessage(user, message)
    return ok(null, '删除成功')
  })
}
