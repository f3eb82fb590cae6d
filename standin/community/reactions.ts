import { userBy } from '../accounts'
import { type NewMessage, sendMessage } from '../messages'
import type { State, User } from '../state'
import { memberBy } from './members'
import { allComments, communityOf, type Post } from './posts'

/**
 * What users are told of each other, by the counter that counts it: the number by which the app clears that one, and the
 * subtype and the words of its message.
 */
export const counters = {
  fans: { kind: 0, subtype: 5, does: '关注了您' },
  comments: { kind: 1, subtype: 1, does: '评论了您的' },
  shoucang: { kind: 2, subtype: 2, does: '收藏了您的' },
  praise: { kind: 3, subtype: 6, does: '赞了您的' },
}
export type Counter = keyof typeof counters
export const counterNames = Object.keys(counters) as Counter[]

const reactions = {
  comments: ({ comments }: Post) =>
    allComments(comments).map(({ author, time, text }) => ({ by: author, time, text })),
  shoucang: ({ keptBy }: Post) => [...keptBy].map(([by, time]) => ({ by, time, text: '' })),
  praise: ({ praisedBy }: Post) => [...praisedBy].map(([by, time]) => ({ by, time, text: '' })),
}

/** What the others did about the user's items, the newest first. */
export const reactionsTo = (state: State, user: User, counter: keyof typeof reactions) =>
  communityOf(state)
    .posts.filter(({ author }) => author === user.id)
    .flatMap((post) => reactions[counter](post).map((reaction) => ({ ...reaction, post })))
    .filter(({ by }) => by !== user.id)
    .sort((a, b) => b.time.getTime() - a.time.getTime())

const looks = new WeakMap<User, Partial<Record<Counter, Date>>>()

/** The user looks at what a counter has counted. */
export const noteLook = (user: User, counter: Counter, time = new Date()) =>
  looks.set(user, { ...looks.get(user), [counter]: time })

/** What is new since the user last looked. */
export function newsIn(state: State, user: User, counter: Counter): number {
  const happened =
    counter === 'fans'
      ? communityOf(state).follows.filter(({ to }) => to === user.id)
      : reactionsTo(state, user, counter)
  const look = looks.get(user)?.[counter] ?? 0
  return happened.filter(({ time }) => time > look).length
}

/** What a message says of somebody who follows the user, or of what they did about an item. */
export function reactionNews(state: State, by: number, counter: Counter, post?: Post): NewMessage {
  const { subtype, does } = counters[counter]
  const title = memberBy(state, by)!.nickname
  if (!post) return { title, content: does, about: [4, subtype] }
  const { id, type, question } = post
  const content = [does + ['文章', '视频', '提问'][type - 1], post.title].filter(Boolean).join('：')
  if (question) return { title, content, about: [4, 13, { question_id: question.id }] }
  return { title, content, about: [4, subtype, { cont_id: id, type }] }
}

/** A user has done something about another one. Nobody is told what they did themselves. */
export function tellReaction(state: State, by: User, to: number, counter: Counter, post?: Post): void {
  const user = userBy(state, to)
  if (user && user !== by) sendMessage(state, user, reactionNews(state, by.id, counter, post))
}
