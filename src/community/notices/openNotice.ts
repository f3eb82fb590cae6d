import { ContentType } from '../content/CommunityContent'
import { openDetailPage, openQuestion } from '../content/openContent'
import { commentNotices, type Notice, type NoticeKind } from './noticeKinds'

/** Opens what a notice is about. */
export function openNotice({ content, cont_id }: Notice, kind: NoticeKind) {
  if (kind === commentNotices && content.type === ContentType.question) return openQuestion(content.question)
  return openDetailPage({ ...content, id: content.id || (cont_id ?? 0) })
}
