import type { LucideIcon } from 'lucide-react'
import styles from './IconLabelTile.module.css'

interface IconLabelTileProps {
  icon: LucideIcon
  label: string
  /** See `tones.module.css`. */
  tone: string
  /** Marks it with a dot. */
  hasNews?: boolean
  onClick: () => void
}

/** An icon above its name; a tap opens what that names. */
export const IconLabelTile = ({ icon: Icon, label, tone, hasNews, onClick }: IconLabelTileProps) => (
  <button type="button" className={styles.tile} onClick={onClick}>
    <span className={styles.icon} data-tone={tone}>
      <Icon size={24} aria-hidden />
      {hasNews && <span className={styles.news} role="img" aria-label="有新消息" />}
    </span>
    <span className={styles.label}>{label}</span>
  </button>
)
