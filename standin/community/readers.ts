/*
 * Lets the rest of the community respond to an item a user has sent in, both by hand and by
 * itself. Each response is a Deed: a message for the author together with the change that goes
 * with it. The same builders serve the acts of the case put into `state.cases` and the five deeds
 * handed to `soon`. The item's state decides what applies: 6 takes a review, 1 takes reactions.
 */
import { type Deed, soon } from '../otherSide'
import type { State, User } from '../state'
import { communityOf, follows, newComment, type Post, type PostState } from './posts'
import { type Counter, reactionNews } from './reactions'

/** Who reads what users publish. */
const reader = 705

/** What the operators and the other users do about something that a user has sent in. */
export function showToOthers(state: State, user: User, post: Post): void {
  const kind = post.type === 2 ? '视频' : '文章'
  const isPublished = () => post.state === 1
  const review = (reviewed: PostState, note?: string): Deed => ({
    user,
    title: `您的${kind}${reviewed === 1 ? '已发布' : '未通过审核'}`,
    content: note ?? post.title,
    about: [4, 3, { cont_id: post.id, type: post.type }],
    // Approval passes no note, so this also wipes the note of an earlier refusal.
    do: () => Object.assign(post, { state: reviewed, note, isTranscoding: false }),
  })
  const react = (counter: Counter, act: () => void): Deed => ({
    ...reactionNews(state, reader, counter, counter === 'fans' ? undefined : post),
    user,
    do: act,
  })
  const like = () => react('praise', () => post.praisedBy.set(reader, new Date()))
  const keep = () => react('shoucang', () => post.keptBy.set(reader, new Date()))
  const say = (text: string) =>
    react('comments', () => post.comments.unshift(newComment(state, reader, text)))
  // Adds an entry without looking for an older one, so both uses ask `follows` first. Praise and
  // keeping sit in maps, where a repeat merely renews the time.
  const follow = () =>
    react('fans', () => communityOf(state).follows.unshift({ from: reader, to: user.id, time: new Date() }))

  const id = String(post.id)
  // An item sent in again replaces its old case instead of standing there twice.
  state.cases = state.cases.filter((one) => one.id !== id)
  state.cases.unshift({
    id,
    title: `${kind} ${post.title}`,
    acts: (): Record<string, (text: string) => Deed> => {
      if (post.state === 6)
        return { 通过: () => review(1), 退回: (note) => review(-6, note || '内容不符合社区规范') }
      if (!isPublished()) return {}
      return {
        点赞: like,
        收藏: keep,
        评论: (text) => say(text || '写得真好！'),
        ...(!follows(state, reader, user.id) && { 关注作者: follow }),
      }
    },
  })

  soon(state, 5, () => post.state === 6, review(1))
  soon(state, 8, isPublished, like())
  soon(state, 10, isPublished, say('写得真好，我也试试。'))
  soon(state, 12, isPublished, keep())
  soon(state, 14, () => isPublished() && !follows(state, reader, user.id), follow())
}
