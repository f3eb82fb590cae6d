import { type ApiResult, apiGet, isOfTry, type LostTry, recordsOf, SureSender } from '../../api'
import { readUserId } from '../../app/UserCenterModel'
import { CommunityContent, ContentState, ContentType } from '../content/CommunityContent'
import { type Post, postOf, updateContent } from './saveContent'
import { type VideoPost, videoUrl } from './saveVideoPost'

/**
 * Makes a new item of a post, and never two: one that has arrived though its answer was lost is brought up to date, for the user
 * may have changed a word since.
 */
export class NewPostSender<NewPost extends Post | VideoPost = Post> {
  /** For who goes on with the post after the phone has closed the app. */
  readonly memory: { lost?: LostTry<NewPost> } = {}
  private readonly sender = new SureSender<NewPost>(
    (lost, next) => this.updateArrived(lost, next),
    this.memory,
  )

  send(post: NewPost, save: (post: NewPost) => Promise<ApiResult>): Promise<ApiResult> {
    return this.sender.send(post, save)
  }

  private async updateArrived(lost: LostTry<NewPost>, next: NewPost): Promise<ApiResult | undefined> {
    const { sent } = lost
    // Found once, it's known by its id: what it says may change with the next try.
    sent.id ??= await findArrived(lost)
    if (sent.id === undefined) return undefined
    // Without a word about pictures the earlier ones would stay.
    const images = next.images.length || !sent.images.length ? next.images : ['']
    return updateContent({ ...next, id: sent.id, images, tribeId: undefined })
  }
}

async function findArrived(lost: LostTry<Post | VideoPost>): Promise<number | undefined> {
  const query = {
    uid: readUserId(),
    state: Object.values(ContentState).join(),
    type: [ContentType.article, ContentType.video].join(),
    page: 1,
    per_page: 10,
    isme: 1,
  }
  const newest = recordsOf(await apiGet('social/content/getcontentlist', query), CommunityContent)
  const { sent } = lost
  const isSame = (content: CommunityContent) => {
    if ('uuid' in sent) return content.url === videoUrl(sent.uuid)
    const { title, text } = postOf(content)
    // Somebody may write the same words every day.
    return title === sent.title && text === sent.text && isOfTry(lost, content.created)
  }
  return newest.find(isSame)?.id
}
