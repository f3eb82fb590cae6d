import { openPage } from '../../app/navigation/navigator'
import { navigateTo } from '../../app/routes'
import { playingClip } from '../../media/sound'
import { showToast } from '../../ui/overlays/toast'
import { type ArticleDetailArgs, ArticleDetailPage, VideoDetailPage } from '../pages'
import { type CommunityContent, ContentType, VideoState } from './CommunityContent'
import type { TribeQuestion } from './TribeQuestion'

/** Opens an item on its own page. Settles when the user is back. */
export async function openContent(
  { id, type, url, goods, video_state }: CommunityContent,
  { atComments, ...options }: Omit<ArticleDetailArgs, 'id' | 'goods'> = {},
) {
  const isVideo = type === ContentType.video
  if (isVideo && video_state === VideoState.transcoding) return showToast('视频转码中,请稍后查看')
  if (isVideo && video_state === VideoState.failed) return showToast('视频转码失败')
  playingClip.pause()
  if (isVideo) return openPage(VideoDetailPage, { id, url, atComments })
  return openPage(ArticleDetailPage, { id, goods, atComments, ...options })
}

export const openQuestion = ({ id }: TribeQuestion) => navigateTo(`/clan/questionDetail?questionId=${id}`)
