import { apiGet, recordOf } from '../../api'
import type { RequestOptions } from '../../api/request'
import { ShopOrder } from './ShopOrder'

/** Loads one order; why that failed is thrown. */
export async function fetchShopOrder(orderNo: string, options: RequestOptions): Promise<ShopOrder> {
  return recordOf(await apiGet('veridaza/order/orderxq', { order_no: orderNo }, options), ShopOrder)
}
