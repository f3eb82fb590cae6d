import { apiPost } from '../../api'
import { config } from '../../platform/config'
import { ContentState } from '../content/CommunityContent'
import { contentBody, type Post } from './saveContent'

interface VideoPost extends Omit<Post, 'id' | 'images' | 'state'> {
  /** Under which it was uploaded. */
  uuid: string
  seconds: number
  /** The path of a picture. */
  cover?: string
}

/** Publishes an uploaded video. */
export function saveVideoPost({ uuid, seconds, cover, ...post }: VideoPost) {
  const { img, ...body } = contentBody({ ...post, images: [], state: ContentState.inReview })
  return apiPost('social/video/videosave', {
    ...body,
    uuid,
    // Others play it from elsewhere.
    url: new URL(`${config.videoHost}qzvn_${uuid}`, location.href).href,
    audio_time: Math.trunc(seconds),
    ...(cover && { img: cover }),
  })
}
