import { type ApiResult, apiPost } from '../../api'
import { toText } from '../../api/read'
import { GuardedPageModel } from '../../navigation/GuardedPageModel'
import { openPage } from '../../navigation/navigator'
import { UserError } from '../../platform/UserError'
import { showFailure } from '../../ui/overlays/toast'
import { ConsultationCashierPage } from '../pages'
import { bookingSender } from './bookingSender'
import { type ConsultationRequest, consultationRequestToJson } from './ConsultationRequest'

/** A step towards a consultation. */
export class BookingStepModel extends GuardedPageModel<{ request: ConsultationRequest }> {
  get isBegun(): boolean {
    return false
  }

  /** The last step before the cashier makes the order that is paid there. Why there is none the user is told. */
  protected async book(request: ConsultationRequest) {
    const path = request.isQuick ? 'veridaza/quick/record' : 'veridaza/inquiry/record'
    const result = await this.sendOnce(consultationRequestToJson(request), (body) =>
      bookingSender.send(body, (body) => apiPost(path, body)),
    )
    try {
      openPage(ConsultationCashierPage, { orderNo: orderNoIn(result), request })
    } catch (error) {
      showFailure(error)
    }
  }
}

/** The number of the order that was made; why there is none is thrown. */
export function orderNoIn(result: ApiResult): string {
  const orderNo = result.orThrow()
  if (result.isEmpty) throw new UserError()
  return toText(orderNo)
}
