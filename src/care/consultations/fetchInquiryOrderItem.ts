import { apiGet } from '../../api'
import { asObject, type JsonObject } from '../../api/json'
import type { RequestOptions } from '../../api/request'
import { UserError } from '../../platform/UserError'

/** One consultation as it stands now; `record` says what is read of it, `InquiryInfo` or `ServiceOrder`. */
export async function fetchInquiryOrderItem<T>(
  record: { fromJson: (json: JsonObject) => T },
  orderNo: string,
  options?: RequestOptions,
): Promise<T> {
  const result = await apiGet('veridaza/inquiry-order/orderitem', { order_no: orderNo }, options)
  const order = asObject(asObject(result.orThrow())?.order)
  if (!order) throw new UserError()
  return record.fromJson(order)
}
