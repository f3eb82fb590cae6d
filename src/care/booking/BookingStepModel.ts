import { type ApiResult, apiPost } from '../../api'
import { toText } from '../../api/read'
import { openPage } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { UserError } from '../../platform/UserError'
import { showFailure } from '../../ui/overlays/toast'
import { ConsultationCashierPage } from '../pages'
import { type ConsultationRequest, consultationRequestToJson } from './ConsultationRequest'

/** A step towards a consultation. */
export class BookingStepModel extends PageModel<{ request: ConsultationRequest }> {
  /** The last step before the cashier makes the order that is paid there. Why there is none the user is told. */
  protected async book(request: ConsultationRequest) {
    const path = request.isQuick ? 'veridaza/quick/record' : 'veridaza/inquiry/record'
    const result = await this.sendOnce(consultationRequestToJson(request), (body) => apiPost(path, body))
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
