import { firstPicture } from '../../api/goodsPictures'
import { openPage } from '../../navigation/navigator'
import { decimalText } from '../../ui/texts/decimalText'
import { ProductDetailPage } from '../pages'
import { GoodsTile } from './GoodsTile'
import type { ShopProduct } from './ShopProduct'

/** A product that the shop offers. */
export const ProductCard = ({ product }: { product: ShopProduct }) => (
  <GoodsTile
    picture={firstPicture(product.images)}
    title={product.title}
    onClick={() => openPage(ProductDetailPage, { id: product.id })}
  >
    <b>¥{decimalText(product.price)}</b>
    <span>已售{product.sales}</span>
  </GoodsTile>
)
