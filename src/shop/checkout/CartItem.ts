import { looseNumber, numeric, numericInteger, type RecordOf, record } from '../../api/read'
import { readableList } from '../../api/readable'
import { UserCoupon } from '../coupons/UserCoupon'
import { ShopProduct } from '../products/ShopProduct'

/** So many of a product, about to be ordered. */
export const CartItem = record({
  /** Of the line in the cart. */
  id: numericInteger,
  price: numeric.required(),
  count: numericInteger.or(0),
  subtotal: looseNumber,
  mirtshopitem: ShopProduct,
})
export type CartItem = RecordOf<typeof CartItem>

/** What can be said about an order before it's made. */
export const CartList = record({
  shoplist: readableList(CartItem).or([]),
  coupons: record({ data: readableList(UserCoupon).or([]) }).or({ data: [] }),
})
