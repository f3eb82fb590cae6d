import { apiPost } from '../../api'
import { config } from '../../platform/config'
import { contentBody, type Post } from './saveContent'

/** Of an item with an uploaded video. Its picture is the video's cover. */
export interface VideoPost extends Post {
  /** Under which the video was uploaded. */
  uuid: string
  seconds: number
  /** In bytes: by this it's known when the user chooses it again. */
  size: number
}

/** Where others play a video: not where it was uploaded. */
export const videoUrl = (uuid: string) => new URL(`${config.videoHost}qzvn_${uuid}`, location.href).href

export function saveVideoPost(post: VideoPost) {
  const { uuid, seconds } = post
  const { img, ...body } = contentBody(post)
  return apiPost('social/video/videosave', {
    ...body,
    uuid,
    url: videoUrl(uuid),
    audio_time: Math.trunc(seconds),
    ...(img != null && { img }),
  })
}
