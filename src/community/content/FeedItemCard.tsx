import { Pin } from 'lucide-react'
import type { ReactNode } from 'react'
import { VoiceClip } from '../../media/voice'
import { openPage } from '../../navigation/navigator'
import { ensureLoggedIn } from '../../session/session'
import { phrases } from '../../ui/phrases'
import { ContentScope, NoticeDetailPage } from '../pages'
import { type CommunityContent, ContentType, VideoState } from './CommunityContent'
import { ContentMedia, CoverPicture } from './ContentMedia'
import styles from './FeedItemCard.module.css'
import { openContent } from './openContent'
import { plainText } from './texts'
import { formatPostTime } from './times'

interface FeedItemCardProps {
  content: CommunityContent
  /** Above everything, such as the state of a draft. */
  top?: ReactNode
  /** Who wrote it. */
  header?: ReactNode
  /** Figures and buttons. */
  footer?: ReactNode
  /** Marks what stands above the others of its list. */
  showPinned?: boolean
  /** The line that says when it was written; with a word for it, also where. */
  showTime?: boolean
  source?: '发布于' | '来自'
  /** Takes the place of the item's own page. */
  onOpen?: () => void
  /** For its page, see `ArticleDetailArgs`. */
  opensUsers?: boolean
  isReadOnly?: boolean
}

/** An item in a list. */
export function FeedItemCard(props: FeedItemCardProps) {
  const { content, top, header, footer, showPinned, showTime = true, onOpen } = props
  const { title, cover_img, sticky_time, activity } = content
  const open = () => {
    if (!ensureLoggedIn()) return
    if (onOpen) onOpen()
    else openContent(content, { opensUsers: props.opensUsers, isReadOnly: props.isReadOnly })
  }
  const text = plainText(content.fulltext || content.introtext)
  return (
    <article className={styles.card}>
      <button type="button" className={styles.open} aria-label={title || text || '查看详情'} onClick={open} />
      {top}
      {showPinned && sticky_time !== undefined && (
        <p className={styles.pinned}>
          <Pin size={16} aria-hidden /> 置顶
        </p>
      )}
      {header}
      {cover_img ? (
        <div className={styles.covered}>
          <CoverPicture path={cover_img} />
          <div>
            {title && <h3>{phrases(title)}</h3>}
            <p className={styles.text}>{plainText(content.abstract || content.introtext)}</p>
          </div>
        </div>
      ) : (
        <>
          {activity?.showActivityTag && activity.title && (
            <button
              type="button"
              className={styles.activity}
              onClick={() => openPage(NoticeDetailPage, { activityId: activity.id })}
            >
              {phrases(`#${activity.title}`)}
            </button>
          )}
          {title && <h3>{phrases(title)}</h3>}
          {text && <p className={styles.text}>{text}</p>}
          {content.audio_url && (
            <VoiceClip address={content.audio_url} seconds={Number(content.audio_time) || undefined} isPost />
          )}
          <ContentMedia content={content} />
        </>
      )}
      {showTime && <TimeLine content={content} source={props.source} />}
      {footer}
    </article>
  )
}

function TimeLine({ content, source }: Pick<FeedItemCardProps, 'content' | 'source'>) {
  const { created = '', scope_type, tribe, type, video_state } = content
  const place = scope_type === ContentScope.tribe ? (tribe?.title ?? '') : '社区'
  const time = formatPostTime(created)
  return (
    <p className={styles.time}>
      {phrases(source ? `${time} · ${source}${place}` : time)}
      {type === ContentType.video && video_state === VideoState.transcoding && <b>视频转码中</b>}
      {type === ContentType.video && video_state === VideoState.failed && <b>视频转码失败</b>}
    </p>
  )
}
