import { payFromSheet } from '../../payment'
import { fetchShopOrder } from './fetchShopOrder'
import { isPaid } from './ShopOrder'

/** Has an order paid, if the user chooses how; answers whether to load it anew. */
export const payShopOrder = (orderNo: string, signal: AbortSignal) =>
  payFromSheet({ orderNo, isPaid: async () => isPaid(await fetchShopOrder(orderNo, { signal })), signal })
