/*
 * Opens single items, lists those of an author, and lets authors write, change and delete their
 * own. Saving, updating and video upload all end in keep, which adds a new post to the shared
 * list, copies the given fields and sets the state. Only state 6 goes further there: the post is
 * shown to others and its author earns beans.
 */
import { randomUUID } from 'node:crypto'
import type { Api } from '../../api'
import { changeBeans } from '../../beans'
import {
  communityOf,
  gone,
  newPost,
  type Post,
  type PostState,
  postFor,
  postRecord,
} from '../../community/posts'
import { maySee } from '../../community/questions'
import { showToOthers } from '../../community/readers'
import { type Fields, text, wholeNumber } from '../../fields'
import { taskDone } from '../../points/tasks'
import { fail, ok, paged } from '../../reply'
import type { User } from '../../state'

/** What it earns to publish something. */
const PUBLISHING = 10

/** Items of the community: read one, write, change and delete one's own. */
export function postRoutes(api: Api): void {
  const { state } = api

  for (const path of ['social/content/wzmx', 'social/video/videomx']) {
    api.get(path, ({ data, user }) => {
      const post = postFor(state, user, data.id)
      if (!post) return gone
      // Counted before the record is built, so this visit comes first and the record second.
      post.hits += 1
      return ok(postRecord(state, post, user))
    })
  }

  api.get('social/content/getcontentlist', ({ data, user }) => {
    // Compares whole entries of a comma-separated list: '1,6' holds 6, but '16' doesn't.
    const among = (list: unknown, value: number) => text(list).split(',').includes(String(value))
    const found = communityOf(state).posts.filter(
      (post) =>
        post.author === wholeNumber(data.uid) &&
        among(data.state, post.state) &&
        among(data.type, post.type) &&
        maySee(post, user.id),
    )
    return paged(
      found.map((post) => postRecord(state, post, user)),
      data,
    )
  })

  api.post('social/content/save', ({ data, user }) =>
    keep(user, newPost(state, { type: 1, author: user.id }), data),
  )

  // What is null stays as it was.
  api.post('social/content/contentupdate', ({ data, user }) => {
    const post = postFor(state, user, data.id)
    // A post that isn't found has no author to match, so it gets the same answer as somebody
    // else's.
    return post?.author === user.id ? keep(user, post, data) : gone
  })

  api.get('social/video/getuuid', () => ok(randomUUID()))
  api.post('social/video/videosave', ({ data, user }) => {
    // The file has to be there under its uuid before the post that shows it can be saved.
    if (!state.files.has(text(data.uuid))) return fail('视频还没有上传')
    const video = { url: text(data.url), seconds: wholeNumber(data.audio_time), isTranscoding: true }
    return keep(user, newPost(state, { type: 2, author: user.id, ...video }), data)
  })

  api.delete('social/content', ({ data, user }) => {
    const post = postFor(state, user, data.cont_id)
    // Checked before the splice, so that only the author can remove the post from the shared list.
    if (post?.author !== user.id) return gone
    const { posts } = communityOf(state)
    posts.splice(posts.indexOf(post), 1)
    return ok(null, '删除成功')
  })

  function keep(user: User, post: Post, data: Fields) {
    const { posts } = communityOf(state)
    // A post being changed is already in the list and keeps its place; a new one goes to the
    // front.
    if (!posts.includes(post)) posts.unshift(post)
    // Only null and undefined count as not given. An empty title, a 0 or a false is set, which is
    // how a field can be cleared.
    const given = (key: string, set: (value: unknown) => void) => data[key] != null && set(data[key])
    given('title', (title) => Object.assign(post, { title }))
    given('introtext', (introtext) => Object.assign(post, { text: introtext }))
    given('img', (images) => Object.assign(post, { images }))
    given('is_original', (original) => Object.assign(post, { isOriginal: original === 1 }))
    given('metadata', (source) => Object.assign(post, { source }))
    // Topic 0 becomes undefined and so takes the post out of its topic; tribe_id works the same
    // way.
    given('topic_id', (topic) => Object.assign(post, { topic: wholeNumber(topic) || undefined }))
    given('scope_type', (scope) => Object.assign(post, { scope: wholeNumber(scope) }))
    given('tribe_id', (tribe) => Object.assign(post, { tribe: wholeNumber(tribe) || undefined }))
    // Empty pieces are dropped before Number could turn them into 0: '3,,5' gives tags 3 and 5.
    given('catid', (ids) => Object.assign(post, { tags: text(ids).split(',').filter(Boolean).map(Number) }))
    // Unlike the fields above, the state is taken from every request, given or not.
    post.state = wholeNumber(data.state) as PostState
    post.note = undefined
    if (post.state !== 6) return ok({ id: post.id }, '保存成功')
    showToOthers(state, user, post)
    changeBeans(user, PUBLISHING, '发布内容')
    // For a video the spread value is false and adds nothing, so only articles count for the task.
    const earned = { jifen: PUBLISHING, ...(post.type === 1 && taskDone(user, '发文章')) }
    return ok({ id: post.id, ...earned }, '发布成功')
  }
}
