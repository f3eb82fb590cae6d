import { MoreHorizontal } from 'lucide-react'
import styles from './MoreButton.module.css'

/** Stands at the end of its line, and offers what else can be done about what's written there. */
export const MoreButton = ({ onClick }: { onClick: () => void }) => (
  <button type="button" className={styles.more} aria-label="更多" onClick={onClick}>
    <MoreHorizontal size={20} aria-hidden />
  </button>
)
