import styles from './small.module.css'

/** How much is new, at the upper right corner of what it stands in. */
export function CountBadge({ count, most = 99 }: { count: number; most?: number }) {
  if (count <= 0) return null
  return <span className={styles.badge}>{count <= most ? count : '···'}</span>
}
