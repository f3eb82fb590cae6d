import { PageModel } from '../../app/navigation/Page'
import { cancelOrder, choosePayMethod, payOrder, reloadWhenOver } from '../../payment'
import { log } from '../../platform/log'
import { whileLoading } from '../../ui/overlays/loading'
import type { AdviserServiceOrder } from './AdviserServiceOrder'
import { fetchAdviserOrder } from './adviserOrders'
import { isPaid } from './orderView'

export class AdviserOrderDetailModel extends PageModel<{ orderNo: string }, true> {
  /** There once the page is idle. */
  order!: AdviserServiceOrder

  override start() {
    this.load()
    reloadWhenOver(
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
    this.order = await fetchAdviserOrder(this.args.orderNo, { signal: this.signal, isQuiet })
    this.notify()
  }

  private refreshQuietly() {
    return this.refresh(true).catch((error) => log('order not loaded', error))
  }

  pay() {
    return this.once(async () => {
      const method = await choosePayMethod()
      if (!method) return
      const paid = await payOrder({
        method,
        orderNo: this.args.orderNo,
        isPaid: async () => {
          await this.refresh()
          return isPaid(this.order)
        },
        signal: this.signal,
      })
      if (!paid) await this.refreshQuietly()
    })
  }

  cancel() {
    return this.once(async () => {
      if (await whileLoading(cancelOrder(this.args.orderNo))) this.close(true)
    })
  }
}
