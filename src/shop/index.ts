/** What other areas show of the shop. */
export { fetchShopOrder } from './orders/fetchShopOrder'
export { goodsRowOf } from './orders/goodsRowOf'
export { GoodsTile } from './products/GoodsTile'
