import { apiGet, asObject, type JsonObject, recordsOf } from '../../api'
import type { RequestOptions } from '../../api/request'
import { payFromSheet } from '../../payment'
import { UserError } from '../../platform/UserError'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { AdviserServiceOrder } from './AdviserServiceOrder'
import { isPaid } from './orderView'

/** Loads one order; why that failed is thrown. */
export async function fetchAdviserOrder(
  orderNo: string,
  options: RequestOptions,
): Promise<AdviserServiceOrder> {
  const reply = await apiGet('tribe/question/orderxq', { order_no: orderNo }, options)
  const order = asObject(reply.orThrow())
  if (!order || reply.isEmpty) throw new UserError()
  return AdviserServiceOrder.fromJson(order)
}

/** Has an order paid, if the user chooses how; answers whether to load it anew. */
export const payAdviserOrder = (orderNo: string, signal: AbortSignal) =>
  payFromSheet({ orderNo, isPaid: async () => isPaid(await fetchAdviserOrder(orderNo, { signal })), signal })

/** The user's orders in some states, such as "1,4". */
export class AdviserOrderList extends PagedListModel<AdviserServiceOrder> {
  constructor(private readonly states: string) {
    super()
  }

  protected async loadPage(page: number) {
    const query = { state: this.states, page }
    const { signal, isQuiet } = this
    return recordsOf(await apiGet('tribe/question/orderlist', query, { signal, isQuiet }), listed)
  }
}

/** Where the list tells no time to pay, none is left. */
const listed = {
  fromJson: (json: JsonObject) => AdviserServiceOrder.fromJson({ ...json, endtime: json.endtime ?? '0' }),
}
