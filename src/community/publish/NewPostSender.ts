import { type ApiResult, apiGet, LOCAL_FAILURE, recordsOf } from '../../api'
import { readUserId } from '../../app/UserCenterModel'
import { CommunityContent, ContentState, ContentType } from '../content/CommunityContent'
import { type Post, postOf, updateContent } from './saveContent'

/**
 * Makes a new item of a post, and never two: where the answer was lost on its way, the user's own items tell whether this
 * one has arrived. The next try then brings it up to date, for the user may have changed a word since.
 */
export class NewPostSender {
  /** Nobody knows what has become of it. */
  private lost?: Post
  private arrived?: Post

  async send(post: Post, save: (post: Post) => Promise<ApiResult>): Promise<ApiResult> {
    if (this.lost) this.arrived = await findArrived(this.lost)
    this.lost = undefined
    if (this.arrived) {
      const { id, images: earlier } = this.arrived
      // Without a word about pictures the earlier ones would stay.
      const images = post.images.length || !earlier.length ? post.images : ['']
      return updateContent({ ...post, id, images, tribeId: undefined })
    }
    const answer = await save(post)
    if (answer.code === LOCAL_FAILURE) this.lost = post
    return answer
  }
}

async function findArrived(post: Post): Promise<Post | undefined> {
  const query = {
    uid: readUserId(),
    state: Object.values(ContentState).join(),
    type: [ContentType.article, ContentType.video].join(),
    page: 1,
    per_page: 10,
    isme: 1,
  }
  const newest = recordsOf(await apiGet('social/content/getcontentlist', query), CommunityContent)
  const arrived = newest.map(postOf).find(({ title, text }) => title === post.title && text === post.text)
  return arrived && { ...post, id: arrived.id }
}
