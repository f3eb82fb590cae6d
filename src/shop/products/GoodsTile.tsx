import type { ReactNode } from 'react'
import { fullImageUrl } from '../../api/imageUrl'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { phrases } from '../../ui/phrases'
import styles from './GoodsTile.module.css'

interface GoodsTileProps {
  /** The path of a picture. An empty one keeps its place free. */
  picture?: string
  title?: string
  /** Sets it apart, at its corner. */
  badge?: string
  onClick: () => void
  /** What it costs, and how many were sold. */
  children: ReactNode
}

/** Goods as they are offered: a picture above what it shows. */
export const GoodsTile = ({ picture, title, badge, onClick, children }: GoodsTileProps) => (
  <button type="button" className={styles.tile} onClick={onClick}>
    {picture !== undefined && (
      <span className={styles.picture}>
        {picture && (
          <NetworkImageView src={fullImageUrl(picture, { small: true })} width="100%" height="100%" />
        )}
      </span>
    )}
    <span className={styles.title}>{phrases(title)}</span>
    <span className={styles.figures}>{children}</span>
    {badge && <span className={styles.badge}>{badge}</span>}
  </button>
)
