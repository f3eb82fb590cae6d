import type { Product } from './catalogue'
import { type Coupon, isForGoods } from './coupons'

interface Goods {
  product: Product
  count: number
}

/** From this amount on the shop takes something off for everybody. In cents, like all amounts here. */
const MUCH = 100_000
const FOR_MUCH = 5000

const toYuan = (cents: number) => cents / 100
const costOf = ({ product, count }: Goods) => Math.round(product.price * 100) * count

/** What goods cost, in yuan: before and after all discounts, and each of them after these. */
export function priceOf(goods: readonly Goods[], coupon?: Coupon) {
  const original = goods.reduce((sum, one) => sum + costOf(one), 0)
  const reduced = original >= MUCH ? original - FOR_MUCH : original
  const final = coupon && isForGoods(coupon) ? coupon.apply(reduced) : reduced
  return {
    original: toYuan(original),
    final: toYuan(final),
    finals: goods.map((one) => toYuan(Math.round((costOf(one) * final) / original))),
  }
}
