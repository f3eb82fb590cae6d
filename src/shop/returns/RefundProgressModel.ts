import { apiGet, apiPost, recordOf, SureSender } from '../../api'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { showToast } from '../../ui/overlays/toast'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { fetchShopOrder } from '../orders/fetchShopOrder'
import type { OrderItem, ShopOrder } from '../orders/ShopOrder'
import { AfterSaleProgressPage, ProductDetailPage } from '../pages'
import { Progress } from './Progress'

class CancellationProgress extends RecordViewModel<Progress> {
  constructor(private readonly orderNo: string) {
    super()
  }

  protected async loadData() {
    const query = { order_no: this.orderNo }
    const progress = recordOf(
      await apiGet('veridaza/order/getshoptkjd', query, { signal: this.signal }),
      Progress,
    )
    return progress.list.length ? progress : undefined
  }
}

export class RefundProgressModel extends PageModel<{ order: ShopOrder }, true> {
  readonly progress = this.part(new CancellationProgress(this.args.order.order_no))

  private readonly sender = new SureSender(async () => {
    const { order_no } = this.args.order
    return (await fetchShopOrder(order_no, { signal: this.signal })).cancel === 0
  })

  override start() {
    this.progress.load()
  }

  /** As long as the shop hasn't decided. */
  get mayTakeBack(): boolean {
    const { state, cancel } = this.args.order
    return state === 1 && cancel === 1
  }

  openTimeline() {
    openPage(AfterSaleProgressPage, { id: this.args.order.id ?? 0, progress: this.progress.record })
  }

  openProduct({ product_id }: OrderItem) {
    openPage(ProductDetailPage, { id: product_id })
  }

  takeBack() {
    return this.once(async () => {
      const body = { order_no: this.args.order.order_no }
      const reply = await this.sendOnce(body, (sent) =>
        this.sender.send(sent, (next) => apiPost('veridaza/order/undocancelorder', next)),
      )
      showToast(reply.ok ? '放弃取消订单' : reply.refusal)
      if (reply.ok) this.close(true)
    })
  }
}
