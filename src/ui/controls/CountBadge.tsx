import styles from './small.module.css'

/** How much is new, at the upper right corner of what it stands in. */
export function CountBadge({ count }: { count: number }) {
  if (count <= 0) return null
  return <span className={styles.badge}>{count < 100 ? count : '···'}</span>
}
