import { phrases } from '../../ui/phrases'
import type { CommunityContent } from '../content/CommunityContent'
import styles from './ContentTitle.module.css'

/** The title of an item, marked if it's its author's own work. The mark never stands in a line of its own. */
export const ContentTitle = ({ content: { is_original, title } }: { content: CommunityContent }) => (
  <h2 className={styles.title}>
    {is_original !== 0 && (
      <>
        <span>原创</span>&nbsp;
      </>
    )}
    {phrases(title)}
  </h2>
)

/** Where an item comes from that its author has only passed on. */
export const ContentSource = ({ content: { metadata } }: { content: CommunityContent }) => (
  <p className={styles.source}>转载链接 {typeof metadata.reprint_url === 'string' && metadata.reprint_url}</p>
)
