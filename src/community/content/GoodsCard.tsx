import { asObject } from '../../api'
import { fullImageUrl } from '../../api/imageUrl'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { decimalText } from '../../ui/decimalText'
import type { ContentGoods } from './ContentGoods'
import styles from './GoodsCard.module.css'

interface GoodsCardProps {
  goods: ContentGoods
  /** Leaves room for the picture where there is none. */
  keepsPlace?: boolean
  onOpen: () => void
}

/** Something of the shop that an item recommends. */
export function GoodsCard({ goods, keepsPlace, onOpen }: GoodsCardProps) {
  const { title, price, sales = '0', images } = goods
  const picture = asObject(images?.images0)?.image
  const hasPicture = typeof picture === 'string' && picture !== ''
  return (
    <button type="button" className={styles.goods} onClick={onOpen}>
      {(hasPicture || keepsPlace) && (
        <span className={styles.picture}>
          {hasPicture && (
            <NetworkImageView src={fullImageUrl(picture, { small: true })} width="100%" height="100%" />
          )}
        </span>
      )}
      <span className={styles.title}>{title}</span>
      <span className={styles.figures}>
        {price !== undefined && <b>￥{decimalText(price)}</b>}
        <span>已售{sales}</span>
      </span>
    </button>
  )
}
