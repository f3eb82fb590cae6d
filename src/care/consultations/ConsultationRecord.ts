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

  protected loadData() {
    return fetchInquiryOrderItem(bothReadings, this.orderNo, this.signal)
  }
}
