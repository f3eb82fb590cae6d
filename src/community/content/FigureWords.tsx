import type { CommunityContent } from './CommunityContent'
import styles from './FigureWords.module.css'

interface FigureWordsProps {
  content: CommunityContent
  /** What its readers have done. */
  seen?: '浏览' | '播放'
}

/** How often an item was seen, discussed and praised, in words. */
export function FigureWords({ content, seen = '浏览' }: FigureWordsProps) {
  return (
    <p className={styles.words}>
      <span>{`${seen} ${content.hits}`}</span>
      <span>{`评论 ${content.content_pingluns_count}`}</span>
      <span>{`点赞 ${content.community_praises_count}`}</span>
    </p>
  )
}
