import type { Counter } from '../messages'
import { type Deed, soon } from '../otherSide'
import type { State, User } from '../state'
import { memberBy } from './members'
import { communityOf, follows, newComment, type Post, type PostState } from './posts'

/** Who reads what users publish. */
const reader = 705

/** What the operators and the other users do about something that a user has sent in. */
export function showToOthers(state: State, user: User, post: Post): void {
  const kind = post.type === 2 ? '视频' : '文章'
  const isPublished = () => post.state === 1
  const deed = (subtype: number, content: string, act: () => void): Deed => ({
    user,
    title: '内容审核',
    content,
    about: [4, subtype, { cont_id: post.id, type: post.type }],
    do: act,
  })
  const by = (counter: Counter, subtype: number, content: string, act: () => void): Deed => ({
    ...deed(subtype, content, act),
    title: memberBy(state, reader)!.nickname,
    counter,
  })

  const review = (reviewed: PostState, note?: string) =>
    deed(3, `您的${kind}${reviewed === 1 ? '已通过审核' : `未通过审核：${note}`}`, () => {
      Object.assign(post, { state: reviewed, note, isTranscoding: false })
    })
  const like = () => by('praise', 6, `赞了您的${kind}`, () => post.praisedBy.set(reader, new Date()))
  const keep = () => by('shoucang', 2, `收藏了您的${kind}`, () => post.keptBy.set(reader, new Date()))
  const say = (text: string) =>
    by('comments', 1, `评论了您的${kind}`, () => {
      post.comments.unshift(newComment(state, reader, text))
    })
  const follow = () =>
    by('fans', 5, '关注了您', () =>
      communityOf(state).follows.unshift({ from: reader, to: user.id, time: new Date() }),
    )

  const id = String(post.id)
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
