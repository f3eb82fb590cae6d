import { openPage } from '../../navigation/navigator'
import { showToast } from '../../ui/overlays/toast'
import { type ArticleDetailArgs, ArticleDetailPage, QuestionDetailPage, VideoDetailPage } from '../pages'
import { type CommunityContent, ContentType, VideoState } from './CommunityContent'
import type { TribeQuestion } from './TribeQuestion'

type DetailOptions = Omit<ArticleDetailArgs, 'id' | 'goods'>

/** Opens an item on its own page, as soon as it can be played if it's a video. Settles when the user is back. */
export async function openContent(content: CommunityContent, options?: DetailOptions) {
  const { type, video_state } = content
  const isVideo = type === ContentType.video
  if (isVideo && video_state === VideoState.transcoding) return showToast('视频转码中,请稍后查看')
  if (isVideo && video_state === VideoState.failed) return showToast('视频转码失败')
  return openDetailPage(content, options)
}

/** The same without asking whether a video can be played, for what others have seen already. */
export function openDetailPage(
  { id, type, url, goods }: CommunityContent,
  { atComments, ...options }: DetailOptions = {},
) {
  if (type === ContentType.video) return openPage(VideoDetailPage, { id, url, atComments })
  return openPage(ArticleDetailPage, { id, goods, atComments, ...options })
}

export function openQuestion({ id }: TribeQuestion, complete = true) {
  return openPage(QuestionDetailPage, { questionId: String(id), complete })
}
