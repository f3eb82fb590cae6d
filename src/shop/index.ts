/** What other areas show of the shop. */
export { fetchShopOrder } from './orders/fetchShopOrder'
export { goodsRowOf } from './orders/goodsRowOf'
export { fetchPointsGoods } from './points/fetchPointsGoods'
export type { PointsGoods } from './points/PointsGoods'
export { PointsGoodsCard } from './points/PointsGoodsCard'
export { GoodsTile } from './products/GoodsTile'
