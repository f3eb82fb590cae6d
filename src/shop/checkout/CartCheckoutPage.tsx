import { apiGet, apiPost, asObject, recordOf } from '../../api'
import { firstPicture } from '../../api/goodsPictures'
import { toInteger } from '../../api/read'
import { savedBetween } from '../../payment'
import { UserError } from '../../platform/UserError'
import { decimalText } from '../../ui/texts/decimalText'
import type { CartLine } from '../cart/CartLine'
import { type CartItem, CartList } from './CartItem'
import { checkoutPage } from './checkoutPage'
import { leaveForPayment, leaveWithoutPaying } from './leaveCheckout'
import type { Purchase } from './Purchase'
import { fetchCartPrice } from './prices'
import { orderNoOf } from './sendOrder'

/** Orders lines of the cart. */
function cartPurchase({ lines }: { lines: readonly CartLine[] }): Purchase {
  const ids = lines.map(({ id }) => id)
  let items: readonly CartItem[] = []
  const orderedIds = () => items.flatMap(({ id }) => id ?? [])
  return {
    goods: lines.map(({ product_id }) => `product ${product_id}` as const),
    count: lines.reduce((sum, { count }) => sum + count, 0),
    addressMissing: '请点击上方添加收货地址',
    preview: async (_, signal) => {
      // The back end wants the last one first.
      const query = { shopcartid: ids.toReversed().join() }
      const list = recordOf(await apiGet('veridaza/order/shopcarttoorder', query, { signal }), CartList)
      items = list.shoplist
      if (items.length === 0) throw new UserError('商品已不在购物车中')
      return {
        goods: items.map(({ id, count, price, subtotal, mirtshopitem }) => ({
          id,
          picture: firstPicture(mirtshopitem?.images),
          title: mirtshopitem?.title,
          price: `￥${decimalText(price)}`,
          pieces: count,
          subtotal,
        })),
        coupons: list.coupons.data,
      }
    },
    price: async ({ coupon }, signal) => {
      const { totaloriginal, totalfinal, list } = await fetchCartPrice(
        orderedIds(),
        coupon?.id ?? null,
        signal,
      )
      return {
        total: String(totalfinal),
        saved: savedBetween(totaloriginal, totalfinal),
        subtotals: new Map(list.map(({ id, final }) => [id, final])),
      }
    },
    order: (addressId, { coupon }) =>
      apiPost('veridaza/shopcart/subitemordercar', {
        addressid: String(addressId),
        shopcart: ids.filter((id) => orderedIds().includes(id)).join(),
        coupon_id: coupon?.id ?? null,
      }),
    follow: (reply, { total }, page) => {
      if (toInteger(asObject(reply.data)?.no_pay) === 1) return leaveWithoutPaying()
      if (!reply.ok) return false
      const goods = items.map(({ mirtshopitem }) => ({
        title: mirtshopitem?.title ?? '',
        price: decimalText(mirtshopitem?.price ?? 0),
      }))
      return leaveForPayment(page, { orderNo: orderNoOf(reply), amount: total, goods })
    },
  }
}

export default checkoutPage(cartPurchase)
