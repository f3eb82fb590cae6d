import { apiGet, recordOf } from '../../api'
import type { RequestOptions } from '../../api/request'
import { payFromSheet } from '../../payment'
import { ShopOrder } from './ShopOrder'

/** Loads one order; why that failed is thrown. */
export async function fetchShopOrder(orderNo: string, options: RequestOptions): Promise<ShopOrder> {
  return recordOf(await apiGet('veridaza/order/orderxq', { order_no: orderNo }, options), ShopOrder)
}

const PAID = [1, 2, 4]

export const isPaid = ({ state = -1 }: ShopOrder) => PAID.includes(state)

/** Has an order paid, if the user chooses how; answers whether to load it anew. */
export const payShopOrder = (orderNo: string, signal: AbortSignal) =>
  payFromSheet({ orderNo, isPaid: async () => isPaid(await fetchShopOrder(orderNo, { signal })), signal })
