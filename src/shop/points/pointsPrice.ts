import { toNumber } from '../../api/read'
import { beansText } from '../../ui/texts/beansText'
import type { PointsGoods } from './PointsGoods'

interface PointsPrice {
  /** What is paid, in beans. */
  price: string
  /** What it costs otherwise, in a flash sale. */
  regularPrice?: string
  /** Who can't pay the regular price gets nothing, sale or not. */
  affordable: boolean
}

/** What goods cost somebody who has so many beans. */
export function pointsPrice(
  { integral, original_price: sale }: Pick<PointsGoods, 'integral' | 'original_price'>,
  balance: number,
): PointsPrice {
  const affordable = (toNumber(integral) ?? 0) <= balance
  return sale > 0
    ? { price: beansText(sale), regularPrice: beansText(integral), affordable }
    : { price: beansText(integral), affordable }
}
