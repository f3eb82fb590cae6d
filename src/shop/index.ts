/**
 * What other areas show of the shop.
 *
 * Something to order: a `Purchase` (in `checkout`) says what is sold, for how much and what follows, and `checkoutPage`
 * makes the page of it. `sendOrder` keeps an order whose answer was lost from being made twice.
 */
export { fetchShopOrder } from './orders/fetchShopOrder'
export { goodsRowOf } from './orders/goodsRowOf'
export { fetchPointsGoods } from './points/fetchPointsGoods'
export type { PointsGoods } from './points/PointsGoods'
export { PointsGoodsCard } from './points/PointsGoodsCard'
export { GoodsTile } from './products/GoodsTile'
