/*
 * Keeps each customer's cart and turns either chosen cart lines or a single product into an order.
 * The cart routes pick lines by id through one helper, while the single-product routes build a
 * one-line list, so both hand the same shape to the pricing and ordering functions. Previews only
 * compute; the two submit routes create the order, and the cart one then removes the ordered
 * lines. Coupons are looked up among the customer's own each time.
 */
import type { Api, Call } from '../../api'
import { text, wholeNumber } from '../../fields'
import { fail, ok } from '../../reply'
import { productBy, productRecord } from '../../shop/catalogue'
import { couponRecord, isForGoods } from '../../shop/coupons'
import { orderGoods } from '../../shop/orders'
import { priceOf } from '../../shop/price'
import { addressBy, type CartEntry, customerOf } from '../../shop/shop'
import type { User } from '../../state'

/**
 * The price here is for one piece; whoever needs the sum for the line adds it, as the order
 * preview does with its subtotal.
 */
const lineRecord = ({ id, product, count }: CartEntry) => ({
  id,
  product_id: product.id,
  count,
  price: product.price,
  mirtshopitem: productRecord(product),
})

/**
 * Sent as the reply code in place of the usual success when nothing is left to pay, so the caller
 * can skip payment.
 */
const FREE = 2

/** The cart, and the ways from it and from a single product to an order. */
export function cartRoutes({ get, post, put, delete: remove, state }: Api): void {
  const cartOf = (user: User) => customerOf(state, user).cart
  // Ids arrive as one text: "3,7" becomes [3, 7]. The result follows the order of the cart, not of
  // the ids, and an id that is not in the cart is passed over.
  const chosen = (user: User, ids: unknown) => {
    const wanted = text(ids).split(',').map(Number)
    return cartOf(user).filter(({ id }) => wanted.includes(id))
  }
  // Undefined for a coupon that the user does not hold or that is not for goods; the price is then
  // worked out without one.
  const couponBy = (user: User, id: unknown) =>
    customerOf(state, user).coupons.find((one) => one.id === Number(id) && isForGoods(one))
  const couponsOf = (user: User) => ({
    data: customerOf(state, user).coupons.filter(isForGoods).map(couponRecord),
  })

  get('veridaza/shopcart/listshopcart', ({ user }) => {
    const cart = cartOf(user)
    return ok({ count: cart.reduce((sum, { count }) => sum + count, 0), data: cart.map(lineRecord) })
  })

  post('veridaza/shopcart/addshopcart', ({ data, user }) => {
    const product = productBy(data.productid)
    if (!product) return fail('商品已下架')
    const line = cartOf(user).find((one) => one.product === product)
    const count = wholeNumber(data.count, 1)
    // Counts what the cart already holds: with 3 in the cart and a stock of 4, adding 2 would make
    // 5 and is refused.
    if ((line?.count ?? 0) + count > product.stock) return fail('库存不足')
    if (line) line.count += count
    else cartOf(user).unshift({ id: state.nextId(), product, count })
    return ok()
  })

  put('veridaza/shopcart/changenum', ({ data, user }) => {
    const [line] = chosen(user, data.id)
    if (!line) return fail('商品已不在购物车中')
    const count = wholeNumber(data.count, 1)
    if (count > line.product.stock) return fail('库存不足')
    // Replaces the count, where adding to the cart increases it. The check above therefore
    // compares the new count alone with the stock.
    line.count = count
    return ok(line.product.price * count)
  })

  remove('veridaza/shopcart/deletecargoods', ({ data, user }) => {
    take(user, chosen(user, data.id))
    return ok()
  })

  const take = (user: User, lines: readonly CartEntry[]) => {
    const cart = cartOf(user)
    // Empties and refills the same array, because the customer's record holds it; a new array
    // assigned to the local name would leave the cart unchanged.
    cart.splice(0, cart.length, ...cart.filter((line) => !lines.includes(line)))
  }

  get('veridaza/shopcart/computeprice', ({ data, user }) => {
    const lines = chosen(user, data.shopcart)
    if (lines.length === 0) return fail('请选择商品')
    const { original, final, finals } = priceOf(lines, couponBy(user, data.coupon_id))
    // The finals run parallel to the lines, so both must keep the same order and length.
    const list = lines.map(({ id }, at) => ({ shopcartid: id, final: finals[at] }))
    return ok({ totaloriginal: original, totalfinal: final, list })
  })

  get('veridaza/order/shopcarttoorder', ({ data, user }) => {
    const lines = chosen(user, data.shopcartid)
    if (lines.length === 0) return fail('商品已不在购物车中')
    // Priced without a coupon, since the user picks one only from the list sent with this reply.
    const { original, finals } = priceOf(lines)
    const shoplist = lines.map((line, at) => ({ ...lineRecord(line), subtotal: finals[at] }))
    return ok({ shoplist, total: original, coupons: couponsOf(user) })
  })

  post('veridaza/shopcart/subitemordercar', ({ data, user }) => {
    const address = addressBy(state, user, data.addressid)
    const lines = chosen(user, data.shopcart)
    if (!address) return fail('请选择收货地址')
    if (lines.length === 0) return fail('商品已不在购物车中')
    const order = orderGoods(state, user, { goods: lines, address, coupon: couponBy(user, data.coupon_id) })
    // Only after the order exists, so a refusal above leaves the cart as it was. The chosen lines
    // are a list of their own and survive the removal.
    take(user, lines)
    return ok({ order_no: order.orderNo, no_pay: order.final === 0 ? 1 : 0 })
  })

  // Undefined both for an unknown product and for a count above the stock, which is why the
  // callers have one message for the two.
  const goodsOf = (data: Call<User>['data']) => {
    const product = productBy(data.product_id)
    const count = wholeNumber(data.count, 1)
    return product && count <= product.stock ? [{ product, count }] : undefined
  }

  get('veridaza/order/ordercreate', ({ data, user }) => {
    const goods = goodsOf(data)
    if (!goods) return fail('库存不足')
    return ok({ shoplist: [], total: priceOf(goods).final, coupons: couponsOf(user) })
  })

  get('veridaza/order/computeprice', ({ data, user }) => {
    const goods = goodsOf(data)
    if (!goods) return fail('库存不足')
    const { original, final } = priceOf(goods, couponBy(user, data.coupon_id))
    return ok({ original, final })
  })

  post('veridaza/order/ordersubmit', ({ data, user }) => {
    const address = addressBy(state, user, data.address_id)
    const goods = goodsOf(data)
    if (!address) return fail('请选择收货地址')
    if (!goods) return fail('库存不足')
    const order = orderGoods(state, user, { goods, address, coupon: couponBy(user, data.coupon_id) })
    return order.final === 0 ? { code: FREE, message: '下单成功' } : ok(order.orderNo)
  })

  get('veridaza/coupon/getcoupon', ({ user }) =>
    ok({ data: customerOf(state, user).coupons.map(couponRecord) }),
  )
}
