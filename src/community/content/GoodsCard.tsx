import { firstPicture } from '../../api/goodsPictures'
import { openPage } from '../../navigation/navigator'
import { GoodsTile } from '../../shop'
import { ProductDetailPage } from '../../shop/pages'
import { decimalText } from '../../ui/texts/decimalText'
import type { ContentGoods } from './ContentGoods'
import styles from './GoodsCard.module.css'

interface GoodsCardProps {
  goods: ContentGoods
  /** Who recommends them, and earns something if they are bought. */
  author?: number
  /** Leaves room for the picture where there is none. */
  keepsPlace?: boolean
}

/** Something of the shop that an item recommends. */
export function GoodsCard({ goods, author, keepsPlace }: GoodsCardProps) {
  const { id, title, price, sales = '0', images } = goods
  const picture = firstPicture(images)
  return (
    <div className={styles.goods}>
      <GoodsTile
        picture={picture || (keepsPlace ? '' : undefined)}
        title={title}
        onClick={() => openPage(ProductDetailPage, { id, benefitUserId: author })}
      >
        {price !== undefined && <b>￥{decimalText(price)}</b>}
        <span>已售{sales}</span>
      </GoodsTile>
    </div>
  )
}
