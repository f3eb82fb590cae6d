import { apiGet, asObject, type JsonObject, recordsOf } from '../../api'
import { UserError } from '../../platform/UserError'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { AdviserServiceOrder } from './AdviserServiceOrder'

/** Loads one order; why that failed is thrown. */
export async function fetchAdviserOrder(orderNo: string, signal: AbortSignal): Promise<AdviserServiceOrder> {
  const reply = await apiGet('tribe/question/orderxq', { order_no: orderNo }, { signal })
  const order = asObject(reply.orThrow())
  if (!order || reply.isEmpty) throw new UserError()
  return AdviserServiceOrder.fromJson(order)
}

/** The user's orders in some states, such as "1,4". */
export class AdviserOrderList extends PagedListModel<AdviserServiceOrder> {
  constructor(private readonly states: string) {
    super()
  }

  protected async loadPage(page: number) {
    const query = { state: this.states, page }
    return recordsOf(await apiGet('tribe/question/orderlist', query, { signal: this.signal }), listed)
  }
}

/** Where the list tells no time to pay, none is left. */
const listed = {
  fromJson: (json: JsonObject) => AdviserServiceOrder.fromJson({ ...json, endtime: json.endtime ?? '0' }),
}
