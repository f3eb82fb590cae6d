import { type ApiResult, apiPost, type JsonObject } from '../../api'
import { readUserId } from '../../api/identity'
import { showEarnedPoints } from '../../ui/overlays/earnedPoints'
import type { CommunityContent } from '../content/CommunityContent'

/** An article or a dynamic as it's written. */
export interface Post {
  /** None before it was first saved. */
  id?: number
  title: string
  text: string
  /** Where it comes from, if it isn't the user's own work. */
  source?: string
  /** 1 or 0. */
  isOriginal?: number
  /** Paths of the back end. */
  images: readonly string[]
  tagIds: readonly number[]
  topicId?: number
  /** See `ContentScope`. */
  scopeType?: number
  tribeId?: number
  /** See `ContentState`. */
  state: number
}

/** The post that an item was made of, to go on with it. */
export const postOf = (content: CommunityContent) =>
  ({
    id: content.id,
    title: content.title ?? '',
    text: content.fulltext || content.introtext || '',
    source: String(content.metadata.reprint_url ?? ''),
    isOriginal: content.is_original,
    images: content.img,
    tagIds: content.contentTags.flatMap(({ tag_id }) => tag_id ?? []),
    topicId: content.topic?.id,
    scopeType: content.scope_type,
    tribeId: content.tribe_id,
    state: content.state,
  }) satisfies Post

const sharedFields = ({ title, text, images, tagIds, topicId = 0, scopeType = 0, source = '' }: Post) => ({
  title,
  introtext: text,
  img: images.length ? images.join() : null,
  topic_id: topicId,
  scope_type: scopeType,
  catid: tagIds.join(),
  ...(source.trim() && { metadata: source }),
})

/** What makes a new item of the post. */
export const contentBody = (post: Post): JsonObject => ({
  ...sharedFields(post),
  state: post.state,
  is_original: post.isOriginal,
  ...(post.tribeId !== undefined && { tribe_id: post.tribeId }),
})

/** What brings its item up to date. The back end leaves alone what is null. */
export const contentUpdateBody = (post: Post, userId: number): JsonObject => ({
  ...sharedFields(post),
  id: String(post.id),
  modified_by: String(userId),
  state: String(post.state),
  is_original: post.isOriginal ?? null,
  tribe_id: post.tribeId ?? null,
})

export async function saveContent(post: Post): Promise<ApiResult> {
  const answer = await apiPost('social/content/save', contentBody(post))
  showEarnedPoints(answer, '发动态完成')
  return answer
}

export async function updateContent(post: Post): Promise<ApiResult> {
  const answer = await apiPost('social/content/contentupdate', contentUpdateBody(post, readUserId()))
  showEarnedPoints(answer, '评论完成', 2)
  return answer
}
