import { type ApiResult, apiGet, isOfTry, type LostTry, recordsOf } from '../../api'
import { readUserId } from '../../api/identity'
import { CommunityContent, ContentState, ContentType } from '../content/CommunityContent'
import { type Post, postOf, updateContent } from './saveContent'
import { type VideoPost, videoUrl } from './saveVideoPost'

/** Brings an item up to date that has come with a lost try: the user may have changed a word since. */
export async function updateArrived(
  lost: LostTry<Post | VideoPost>,
  next: Post,
): Promise<ApiResult | undefined> {
  const { sent } = lost
  // Found once, it's known by its id: what it says may change with the next try.
  sent.id ??= await findArrived(lost)
  if (sent.id === undefined) return undefined
  // Without a word about pictures the earlier ones would stay.
  const images = next.images.length || !sent.images.length ? next.images : ['']
  return updateContent({ ...next, id: sent.id, images, tribeId: undefined })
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
