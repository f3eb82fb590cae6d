import type { JsonObject } from '../../api'
import { InquiryInfo } from './InquiryInfo'
import { ServiceOrder } from './ServiceOrder'

/** One consultation in both of its readings. */
export interface Consultation {
  order: InquiryInfo
  service: ServiceOrder
}

export const Consultation = {
  fromJson: (json: JsonObject): Consultation => ({
    order: InquiryInfo.fromJson(json),
    service: ServiceOrder.fromJson(json),
  }),
}
