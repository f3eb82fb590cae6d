import { asObject } from '../../api'
import { fullImageUrl } from '../../api/imageUrl'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { decimalText } from '../../ui/decimalText'
import type { ContentGoods } from './ContentGoods'
import styles from './GoodsCard.module.css'

/** Something of the shop that an item recommends. */
export function GoodsCard({ goods, onOpen }: { goods: ContentGoods; onOpen: () => void }) {
  const { title, price, sales = '0', images } = goods
  const picture = asObject(images?.images0)?.image
  return (
    <button type="button" className={styles.goods} onClick={onOpen}>
      {typeof picture === 'string' && picture && (
        <NetworkImageView src={fullImageUrl(picture, { small: true })} width="100%" height="3.35rem" />
      )}
      <span className={styles.title}>{title}</span>
      <span className={styles.figures}>
        {price !== undefined && <b>￥{decimalText(price)}</b>}
        <span>已售{sales}</span>
      </span>
    </button>
  )
}
