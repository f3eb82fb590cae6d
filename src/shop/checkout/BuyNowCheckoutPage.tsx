import { apiGet, apiPost, recordOf } from '../../api'
import { firstPicture } from '../../api/goodsPictures'
import { savedBetween } from '../../payment'
import { decimalText } from '../../ui/texts/decimalText'
import type { ShopProduct } from '../products/ShopProduct'
import { CartList } from './CartItem'
import { checkoutPage } from './checkoutPage'
import { leaveForPayment, leaveWithoutPaying } from './leaveCheckout'
import type { Purchase } from './Purchase'
import { requestBuyNowPrice } from './prices'
import { orderNoOf } from './sendOrder'

const FREE = 2

/** Orders one product at once. */
function productPurchase({ product }: { product: ShopProduct }): Purchase {
  const { title, images, price, number, stock = Number.POSITIVE_INFINITY } = product
  const product_id = String(product.id)
  return {
    goods: [`product ${product.id}`],
    count: Math.max(1, number),
    most: stock,
    addressMissing: '请点击上方添加收货地址',
    preview: async (count, signal) => {
      const query = { product_id, count }
      const { coupons } = recordOf(await apiGet('veridaza/order/ordercreate', query, { signal }), CartList)
      const goods = { picture: firstPicture(images), title, price: `￥${decimalText(price)}` }
      return { goods: [goods], coupons: coupons.data }
    },
    price: async ({ count, coupon }, signal) => {
      const { original, final } = await requestBuyNowPrice(product_id, count, coupon?.id ?? 0, signal)
      return { total: String(final), saved: savedBetween(original, final) }
    },
    order: (addressId, { count, coupon }) =>
      apiPost('veridaza/order/ordersubmit', {
        address_id: String(addressId),
        product_id,
        count: String(count),
        coupon_id: String(coupon?.id ?? 0),
      }),
    follow: (reply, { total }, page) => {
      if (reply.code === FREE) return leaveWithoutPaying()
      if (!reply.ok) return false
      const goods = [{ title: title ?? '' }]
      return leaveForPayment(page, { orderNo: orderNoOf(reply), amount: total, goods })
    },
  }
}

export default checkoutPage(productPurchase)
