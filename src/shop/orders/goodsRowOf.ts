import { firstPicture } from '../../api/goodsPictures'
import type { GoodsRowProps } from '../../ui/controls/GoodsRow'
import { beansText } from '../../ui/texts/beansText'
import { decimalText } from '../../ui/texts/decimalText'
import { isForBeans, type OrderItem, type ShopOrder } from './ShopOrder'

/** How pages show a line of an order. */
export function goodsRowOf(order: ShopOrder, item: OrderItem): GoodsRowProps {
  const { veridazaItem: product, veridazaVirtualItem: virtual, price, count } = item
  if (isForBeans(order))
    return {
      picture: firstPicture(virtual?.images),
      title: virtual?.title,
      price: `${beansText(virtual?.integral)}呼吸豆`,
      count: `x${count}`,
    }
  return {
    picture: firstPicture(product?.images),
    title: product?.title,
    lines: 3,
    price: `¥${decimalText(price)}`,
    count: `x${count}`,
  }
}
