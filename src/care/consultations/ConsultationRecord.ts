import type { JsonObject } from '../../api'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { fetchInquiryOrderItem } from './fetchInquiryOrderItem'
import { InquiryInfo } from './InquiryInfo'
import { ServiceOrder } from './ServiceOrder'

/** One consultation in both of its readings. */
export interface Consultation {
  order: InquiryInfo
  service: ServiceOrder
}

const bothReadings = {
  fromJson: (json: JsonObject): Consultation => ({
    order: InquiryInfo.fromJson(json),
    service: ServiceOrder.fromJson(json),
  }),
}

export class ConsultationRecord extends RecordViewModel<Consultation> {
  constructor(private readonly orderNo: string) {
    super()
  }

  /** Once the page has an order it loads anew by itself, so a lost network is no news then. */
  protected loadData() {
    const isQuiet = this.record !== undefined
    return fetchInquiryOrderItem(bothReadings, this.orderNo, { signal: this.signal, isQuiet })
  }
}
