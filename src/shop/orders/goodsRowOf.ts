import { firstPicture } from '../../api/goodsPictures'
import { beansText } from '../../ui/beansText'
import type { GoodsRowProps } from '../../ui/controls/GoodsRow'
import { decimalText } from '../../ui/decimalText'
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
