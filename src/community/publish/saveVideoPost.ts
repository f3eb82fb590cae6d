import { apiPost } from '../../api'
import { config } from '../../platform/config'
import { contentBody, type Post } from './saveContent'

interface UploadedVideo {
  /** Under which it was uploaded. */
  uuid: string
  seconds: number
}

/** Publishes an uploaded video. The post's picture is its cover. */
export function saveVideoPost(post: Post, { uuid, seconds }: UploadedVideo) {
  const { img, ...body } = contentBody(post)
  return apiPost('social/video/videosave', {
    ...body,
    uuid,
    // Others play it from elsewhere.
    url: new URL(`${config.videoHost}qzvn_${uuid}`, location.href).href,
    audio_time: Math.trunc(seconds),
    ...(img != null && { img }),
  })
}
