import { apiPost } from '../../api'
import { openPage } from '../../app/navigation/navigator'
import { showNotAvailable } from '../../app/navigation/notAvailable'
import { ReportDocumentPage } from '../../health/pages'
import { GivenUp } from '../../platform/GivenUp'
import { log } from '../../platform/log'
import { BaseModel } from '../../ui/BaseModel'
import { whileLoading } from '../../ui/overlays/loading'
import { showCustomNoticeDialog } from '../../ui/overlays/notices'
import type { Overlay } from '../../ui/overlays/overlay'
import { showToast } from '../../ui/overlays/toast'
import { AdviserEvaluationPage } from '../pages'
import { fetchOrderLine, type OrderLine } from './OrderLine'
import type { ServiceMessage } from './ServiceChatMessage'
import type { ServiceChatService } from './ServiceChatService'

/** What the cards of a talk show beyond their messages, and what the user does on them. */
export class ServiceCards extends BaseModel {
  constructor(private readonly talk: ServiceChatService) {
    super()
  }

  /** Tells whether the service was good. */
  submitAppraisal(message: ServiceMessage, isUseful: boolean) {
    const appraise = isUseful ? 1 : 2
    const body = { message_id: Number(message.id), appraise }
    return this.once(() =>
      whileLoading(async () => {
        const reply = await apiPost('csa/csaapp/evaluate', body)
        if (reply.ok) this.talk.change(message, { appraise })
        else showToast('评价失败，请稍后重试！')
      }),
    )
  }

  /** Gives the adviser stars. */
  rate(message: ServiceMessage, doctorId: number) {
    return this.once(async () => {
      const score = await openPage(AdviserEvaluationPage, { messageId: Number(message.id), doctorId })
      if (score !== undefined) this.talk.change(message, { score, is_pinglun: 1 })
    })
  }

  /** Takes back what the user has applied for, once they have said yes. */
  confirmRevocation(message: ServiceMessage) {
    showCustomNoticeDialog({
      title: '提示',
      message: '是否确定要撤销申请',
      confirmText: '确定',
      onConfirm: (dialog) => this.once(() => this.sendRevocation(message, dialog)),
    })
  }

  private async sendRevocation(message: ServiceMessage, dialog: Overlay) {
    const reply = await whileLoading(async () => {
      const reply = await apiPost('csa/csaapp/revoke', { message_id: Number(message.id) })
      if (reply.ok) this.talk.change(message, { is_button: 0 })
      return reply
    })
    if (reply.ok) dialog.close()
    else showToast(reply.errorMsg || '撤销申请失败，请稍后重试！')
  }

  openReport(groupKey: string) {
    openPage(ReportDocumentPage, { groupKey })
  }

  /** Goods and their orders have no page yet. */
  openShop() {
    showNotAvailable()
  }

  /** What the cards of orders show, by the orders' numbers. */
  readonly orderLines = new Map<string, OrderLine>()

  async loadOrderLine(orderNo: string) {
    if (this.orderLines.has(orderNo)) return
    try {
      this.orderLines.set(orderNo, await fetchOrderLine(orderNo, this.signal))
      this.notify()
    } catch (error) {
      if (error instanceof GivenUp) throw error
      log('order not loaded', error)
    }
  }
}
