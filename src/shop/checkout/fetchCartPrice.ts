import { apiGet } from '../../api'
import { numeric, numericInteger, record } from '../../api/read'
import { readableList } from '../../api/readable'

/** Counted in cents: 199.9 less 179.91 is 19.99. */
export const savedBetween = (original: number, final: number) =>
  (Math.round(original * 100) - Math.round(final * 100)) / 100

const CartPrice = record({
  /** Before and after all discounts. */
  totaloriginal: numeric.required(),
  totalfinal: numeric.required(),
  list: readableList(
    record({ id: numericInteger.from('shopcartid').required(), final: numeric.required() }),
  ).or([]),
})

/** What these lines of the cart cost. */
export async function fetchCartPrice(ids: readonly number[], couponId: number | null, signal: AbortSignal) {
  const query = { shopcart: ids.join(), coupon_id: couponId }
  const reply = await apiGet('veridaza/shopcart/computeprice', query, { signal })
  return CartPrice.fromJson(reply.orThrow())
}
