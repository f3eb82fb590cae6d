import { apiGet } from '../../api'
import { numeric, numericInteger, record } from '../../api/read'
import { readableList } from '../../api/readable'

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
