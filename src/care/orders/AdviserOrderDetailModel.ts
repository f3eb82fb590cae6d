import { PageModel } from '../../app/navigation/Page'
import { cancelOrder, reloadUnpaid } from '../../payment'
import { log } from '../../platform/log'
import { whileLoading } from '../../ui/overlays/loading'
import type { AdviserServiceOrder } from './AdviserServiceOrder'
import { fetchAdviserOrder, payAdviserOrder } from './adviserOrders'

export class AdviserOrderDetailModel extends PageModel<{ orderNo: string }> {
  /** There once the page is idle. */
  order!: AdviserServiceOrder
  /** Only the newest counts: an older answer may come late. */
  private loads = 0

  override start() {
    this.load()
    reloadUnpaid(
      this,
      () => [this.order?.payableUntil],
      () => this.refreshQuietly(),
    )
  }

  async load() {
    await this.busyWhile(() => this.refresh())
    // Of a lost network the page tells itself.
    if (this.viewStateError?.errorType === 'defaultError') this.showErrorToast()
  }

  private async refresh(isQuiet = false) {
    const load = ++this.loads
    const order = await fetchAdviserOrder(this.args.orderNo, { signal: this.signal, isQuiet })
    if (load !== this.loads) return
    this.order = order
    this.notify()
  }

  private refreshQuietly() {
    return this.refresh(true).catch((error) => log('order not loaded', error))
  }

  pay() {
    return this.once(async () => {
      if (await payAdviserOrder(this.args.orderNo, this.signal)) await this.refreshQuietly()
    })
  }

  cancel() {
    return this.once(async () => {
      if (await whileLoading(cancelOrder(this.args.orderNo))) this.close()
    })
  }
}
