import { ApiResult, apiGet, apiPost, recordsOf, SureSender } from '../../api'
import { readUserId } from '../../api/identity'
import { record, text, textForm, toInteger } from '../../api/read'
import { PageModel } from '../../navigation/Page'
import { log } from '../../platform/log'
import { Rating } from '../../ui/forms/Rating'
import { showToast } from '../../ui/overlays/toast'
import { fetchInquiryOrderItem } from './fetchInquiryOrderItem'
import { InquiryInfo } from './InquiryInfo'

const Remark = record({ id: textForm.required(), name: text.from('content').or('') })

export class DoctorRatingModel extends PageModel<{ order: InquiryInfo }, true> {
  readonly rating = this.part(new Rating())
  private readonly sender = new SureSender(async () => {
    const { comment } = await fetchInquiryOrderItem(InquiryInfo, this.args.order.order_no ?? '')
    return comment === '1' ? new ApiResult({ code: 1 }) : undefined
  })

  override async start() {
    try {
      const reply = await apiGet('veridaza/inquiry/hotwords', { type: '1' }, { signal: this.signal })
      this.rating.set({ tags: recordsOf(reply, Remark) })
    } catch (error) {
      log('remarks not loaded', error)
    }
  }

  /** Its stars are set from the start. Who has to log in before they can go out finds them after that. */
  override get isBegun(): boolean {
    return true
  }

  async submit() {
    const { order } = this.args
    const { stars, chosen, text } = this.rating
    const body = {
      uid: toInteger(order.user_id) ?? readUserId(),
      order_no: order.order_no,
      level_wz: stars,
      ...(chosen.length > 0 && { why_wz: chosen.join(',') }),
      ...(text && { content: text }),
    }
    const reply = await this.sendOnce(body, (body) =>
      this.sender.send(body, (body) => apiPost('inquiry/comment', body)),
    )
    if (!reply.ok) return showToast(reply.errorMsg || '评价失败，请稍后重试！')
    showToast('评价完成')
    this.close(true)
  }
}
