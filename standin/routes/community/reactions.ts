/*
 * Keeps praise, favourites and comments on the posts themselves and lists them for both sides:
 * what a user has kept, and what others did with the user's posts. Adding one looks up the post,
 * changes it, sends news through tellReaction and may complete a task; taking one back only
 * removes it. The three lists of news read reactionsTo and are shaped by told, so an added kind of
 * news needs both ends.
 */
import { localTime } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { changeBeans } from '../../beans'
import {
  allComments,
  authorRecord,
  commentRecord,
  communityOf,
  gone,
  newComment,
  type Post,
  postFor,
  postRecord,
} from '../../community/posts'
import { questionFields } from '../../community/questions'
import { reactionsTo, tellReaction } from '../../community/reactions'
import { type Fields, text } from '../../fields'
import { taskDone } from '../../points/tasks'
import { fail, ok, paged } from '../../reply'
import type { User } from '../../state'

/** What a comment earns. */
const COMMENTING = 1

/** Praise, favourites and comments, and the news of them for who wrote the item. */
export function reactionRoutes(api: Api): void {
  const { state } = api

  api.post('social/content/praise', ({ data, user }) => {
    const post = postFor(state, user, data.pid)
    // Praising a post that can't be found is answered like a success, though nothing is stored and
    // no news goes out.
    if (!post) return ok()
    // Stored under the user's id, so praising twice counts once and merely renews the time.
    post.praisedBy.set(user.id, new Date())
    tellReaction(state, user, post.author, 'praise', post)
    return ok(post.type === 1 ? taskDone(user, '点赞文章') : undefined)
  })
  api.delete('social/content/praise', ({ data, user }) => {
    postFor(state, user, data.pid)?.praisedBy.delete(user.id)
    return ok()
  })

  api.get('social/content/shoucang', ({ data, user }) => {
    // The order is that of the posts, not of when they were kept.
    const kept = communityOf(state).posts.filter(({ keptBy }) => keptBy.has(user.id))
    // An entry's own id is the post's plus 100000, so post 12 is listed as 100012 with cont_id 12.
    // The time can be read without a check because the filter above let through only posts this
    // user has kept.
    return paged(
      kept.map((post) => ({
        id: post.id + 100_000,
        cont_id: post.id,
        user_id: user.id,
        author_id: post.author,
        add_date: localTime(post.keptBy.get(user.id)!),
        shoucang: 1,
        author: authorRecord(state, post.author, user.id),
        content: postRecord(state, post, user),
        question: post.question ? questionFields(state, post, user.id) : null,
      })),
      data,
    )
  })
  api.post('social/content/shoucang', ({ data, user }) => {
    const post = postFor(state, user, data.cont_id)
    if (!post) return ok()
    post.keptBy.set(user.id, new Date())
    tellReaction(state, user, post.author, 'shoucang', post)
    return ok(post.type === 1 ? taskDone(user, '收藏文章') : undefined)
  })
  api.delete('social/content/shoucang', ({ data, user }) => {
    postFor(state, user, data.cont_id)?.keptBy.delete(user.id)
    return ok()
  })

  api.get('social/pinglun', ({ data, user }) => {
    const post = postFor(state, user, data.cont_id)
    return post ? ok(post.comments.map((comment) => commentRecord(state, post, comment, user.id))) : gone
  })
  api.post('social/pinglun', ({ data, user }) => {
    const post = postFor(state, user, data.cont_id)
    if (!post) return gone
    // With a pid this is an answer to that comment, without one a comment on the post itself. A
    // pid that leads nowhere is refused before anything is stored.
    const answered = data.pid ? commentBy(data.pid) : undefined
    if (data.pid && !answered) return fail('该评论已被删除')
    const comment = newComment(state, user.id, text(data.pinglun), { to: answered?.author })
    // The newest comment comes first, the newest answer last.
    if (answered) answered.replies.push(comment)
    else post.comments.unshift(comment)
    // The news goes to the author of the post, even when the comment answers somebody else.
    tellReaction(state, user, post.author, 'comments', post)
    changeBeans(user, COMMENTING, '评论')
    const earned = { jifen: COMMENTING, ...(post.type === 1 && taskDone(user, '评论文章')) }
    return ok({ id: comment.id, ...earned })
  })
  api.delete('social/pinglun', ({ data, user }) => {
    for (const { comments } of communityOf(state).posts) {
      // Looks through the lists that really hold the comments, first the post's own and then the
      // replies below, because splice has to work on the original and not on a flattened copy.
      // Answers go along with the comment that holds them.
      for (const list of [comments, ...allComments(comments).map(({ replies }) => replies)]) {
        // Somebody else's comment doesn't match, so it ends in the same refusal as one that is
        // gone.
        const at = list.findIndex(({ id, author }) => id === Number(data.id) && author === user.id)
        if (at < 0) continue
        list.splice(at, 1)
        return ok(null, '删除成功')
      }
    }
    return fail('该评论已被删除')
  })
  api.post('social/pinglun/praise', ({ data, user }) => {
    // Praise for a comment stores the user without a time and sends no news.
    commentBy(data.pid)?.praisedBy.add(user.id)
    return ok()
  })
  api.delete('social/pinglun/praise', ({ data, user }) => {
    commentBy(data.pid)?.praisedBy.delete(user.id)
    return ok()
  })

  // Only an id is given, so the comments of all posts are searched, including those the user may
  // not see.
  const commentBy = (id: unknown) =>
    communityOf(state)
      .posts.flatMap(({ comments }) => allComments(comments))
      .find((comment) => comment.id === Number(id))

  // user is the one who reacted, content the post it was about. The fields in more come last and
  // win over those of the same name.
  const told = (user: User, { by, post }: { by: number; post: Post }, more: Fields) => ({
    user_id: by,
    cont_id: post.id,
    author_id: post.author,
    user: authorRecord(state, by, user.id),
    content: postRecord(state, post, user),
    ...more,
  })
  api.get('social/content/be-praised-list', ({ data, user }) =>
    paged(
      reactionsTo(state, user, 'praise').map((one) =>
        told(user, one, { add_time: localTime(one.time), type: 1 }),
      ),
      data,
    ),
  )
  api.get('social/content/bei-shoucang-list', ({ data, user }) =>
    paged(
      reactionsTo(state, user, 'shoucang').map((one) =>
        told(user, one, { add_time: localTime(one.time), type: 1, isColl: 1 }),
      ),
      data,
    ),
  )
  // Unlike the other two lists, this one names the time pl_date and carries the text of the
  // comment.
  api.get('social/content/be-pinglun-list', ({ data, user }) =>
    paged(
      reactionsTo(state, user, 'comments').map((one) =>
        told(user, one, { pl_date: localTime(one.time), pinglun: one.text }),
      ),
      data,
    ),
  )
}
