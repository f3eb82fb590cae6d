import { Eye, Heart, MessageCircleMore } from 'lucide-react'
import type { ReactNode } from 'react'
import { togglePraise } from './actions'
import { type CommunityContent, ContentType } from './CommunityContent'
import styles from './ContentFigures.module.css'
import { openContent } from './openContent'
import { ReactionButton } from './ReactionButton'

interface ContentFiguresProps {
  content: CommunityContent
  children?: ReactNode
}

/** How often an item was seen, discussed and praised. The user can join in from here. */
export function ContentFigures({ content, children }: ContentFiguresProps) {
  const { type, hits, content_pingluns_count } = content
  return (
    <div className={styles.figures}>
      <span role="img" aria-label={`浏览${hits}次`}>
        <Eye size={18} aria-hidden /> {hits}
      </span>
      <button
        type="button"
        className={styles.figure}
        aria-label={`评论${content_pingluns_count}`}
        disabled={type !== ContentType.article && type !== ContentType.video}
        onClick={() => openContent(content, { opensUsers: true, atComments: true })}
      >
        <MessageCircleMore size={18} aria-hidden /> {content_pingluns_count}
      </button>
      <PraiseFigure content={content} />
      {children}
    </div>
  )
}

/** How often an item was praised. A tap does so too, or takes it back. */
export function PraiseFigure({ content }: { content: CommunityContent }) {
  const { community_praises_count, ispraise } = content
  return (
    <ReactionButton
      icon={Heart}
      isGiven={ispraise !== 0}
      className={styles.figure}
      aria-label={`点赞${community_praises_count}`}
      onClick={() => togglePraise(content)}
    >
      {community_praises_count}
    </ReactionButton>
  )
}
