import type { ReactNode } from 'react'
import { fullImageUrl } from '../../api/imageUrl'
import { phrases } from '../phrases'
import styles from './GoodsRow.module.css'
import { NetworkImageView } from './NetworkImageView'

export interface GoodsRowProps {
  /** The path of a picture. */
  picture: string
  title?: string
  /** Of the title; the rest is cut off. */
  lines?: number
  /** What they cost, with the unit. */
  price?: ReactNode
  /** How many of them. */
  count?: ReactNode
}

/** Goods that are bought, sent back or talked about. */
export const GoodsRow = ({ picture, title, lines, price, count }: GoodsRowProps) => (
  <span className={styles.row}>
    <NetworkImageView
      src={picture && fullImageUrl(picture, { small: true })}
      width="1.6rem"
      height="1.6rem"
      radius="8px"
    />
    <span className={styles.texts}>
      <span className={styles.title} style={{ WebkitLineClamp: lines }}>
        {phrases(title)}
      </span>
      <span className={styles.figures}>
        <span className={styles.price}>{price}</span>
        <span>{count}</span>
      </span>
    </span>
  </span>
)
