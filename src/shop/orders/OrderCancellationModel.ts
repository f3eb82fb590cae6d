import { apiPost, SureSender } from '../../api'
import { PageModel } from '../../navigation/Page'
import { readStoredUserInfo } from '../../session/session'
import { Form, unchecked } from '../../ui/forms/Form'
import { showToast } from '../../ui/overlays/toast'
import { chooseFromSheet } from '../../ui/pickers/chooseFromSheet'
import { fetchShopOrder } from './fetchShopOrder'
import { CANCELLED, type ShopOrder } from './ShopOrder'

/** The back end knows them by their places, from 1 on. */
const reasons = ['商品与页面描述不符', '价格变化', '不想要了', '其他']

export class OrderCancellationModel extends PageModel<{ order: ShopOrder }> {
  readonly form = this.part(new Form({ reason: unchecked, tel: unchecked }))

  private readonly sender = new SureSender(async () => {
    const { order_no } = this.args.order
    const { state, cancel } = await fetchShopOrder(order_no, { signal: this.signal })
    return state === CANCELLED || cancel === 1
  })

  override start() {
    this.form.fill({ tel: readStoredUserInfo().username ?? '' })
  }

  async chooseReason() {
    const reason = await chooseFromSheet(reasons, '取消原因')
    if (reason) this.form.set('reason', reason)
  }

  submit() {
    return this.once(async () => {
      const { reason, tel } = this.form.values
      if (!reason) return showToast('请选择一个取消原因')
      const { order_no, address } = this.args.order
      const body = {
        order_no,
        reason: String(reasons.indexOf(reason) + 1),
        contacts: address?.name ?? '',
        tel,
      }
      const reply = await this.sendOnce(body, (sent) =>
        this.sender.send(sent, (next) => apiPost('veridaza/order/shopdingdan', next)),
      )
      showToast(reply.ok ? '订单已取消' : reply.refusal)
      if (reply.ok) this.close()
    })
  }
}
