import { apiGet, recordsOf } from '../../api'
import { readUserId } from '../../api/identity'
import { toNumber } from '../../api/read'
import { openPage } from '../../navigation/navigator'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { ConsultationOrderDetailPage, DoctorRatingPage } from '../pages'
import { InquiryInfo } from './InquiryInfo'

const PAGE_SIZE = 10

/** The user's consultations in some states, as one tab shows them. */
export class ConsultationList extends PagedListModel<InquiryInfo> {
  constructor(
    /** Their codes, joined by commas. */
    private readonly states: string,
  ) {
    super()
  }

  protected async loadPage(page: number) {
    const query = { uid: readUserId(), state: this.states, page }
    const { signal, isQuiet } = this
    const reply = await apiGet('veridaza/inquiry-order/orderlist', query, { signal, isQuiet })
    const items = recordsOf(reply, InquiryInfo)
    const total = toNumber(reply.page.total)
    const size = toNumber(reply.page.per_page) ?? PAGE_SIZE
    return total === undefined ? items : { items, complete: page * size >= total }
  }

  open(order: InquiryInfo) {
    openPage(ConsultationOrderDetailPage, { order })
  }

  rate(order: InquiryInfo) {
    openPage(DoctorRatingPage, { order })
  }
}
