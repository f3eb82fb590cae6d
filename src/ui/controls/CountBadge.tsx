import { unreadText } from '../texts/unreadText'
import styles from './small.module.css'

/** How much is new, at the upper right corner of what it stands in. */
export function CountBadge({ count, most }: { count: number; most?: number }) {
  const text = unreadText(count, most)
  return text && <span className={styles.badge}>{text}</span>
}
