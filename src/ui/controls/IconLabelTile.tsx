import type { LucideIcon } from 'lucide-react'
import { phrases } from '../phrases'
import { CountBadge } from './CountBadge'
import styles from './IconLabelTile.module.css'

interface IconLabelTileProps {
  icon: LucideIcon
  label: string
  /** See `tones.module.css`. */
  tone: string
  /** Marks it with a dot. */
  hasNews?: boolean
  /** How much is new about it. */
  count?: number
  onClick: () => void
}

/** An icon above its name; a tap opens what that names. */
export const IconLabelTile = ({
  icon: Icon,
  label,
  tone,
  hasNews,
  count = 0,
  onClick,
}: IconLabelTileProps) => (
  <button type="button" className={styles.tile} onClick={onClick}>
    <span className={styles.icon} data-tone={tone}>
      <Icon size={24} aria-hidden />
      {hasNews && <span className={styles.news} role="img" aria-label="有新消息" />}
      <CountBadge count={count} />
    </span>
    <span className={styles.label}>{phrases(label)}</span>
  </button>
)
