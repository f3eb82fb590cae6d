import { PageModel } from '../../navigation/Page'
import { cancelOrder, reloadUnpaid } from '../../payment'
import { whileLoading } from '../../ui/overlays/loading'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import type { AdviserServiceOrder } from './AdviserServiceOrder'
import { fetchAdviserOrder, payAdviserOrder } from './adviserOrders'

class OrderRecord extends RecordViewModel<AdviserServiceOrder> {
  constructor(private readonly orderNo: string) {
    super()
  }

  /** Once the page has an order it loads anew by itself, so a lost network is no news then. */
  protected loadData() {
    const isQuiet = this.record !== undefined
    return fetchAdviserOrder(this.orderNo, { signal: this.signal, isQuiet })
  }
}

export class AdviserOrderDetailModel extends PageModel<{ orderNo: string }> {
  readonly order = this.part(new OrderRecord(this.args.orderNo))

  override start() {
    this.order.load()
    reloadUnpaid(
      this,
      () => [this.order.record?.payableUntil],
      () => this.order.refresh(),
    )
  }

  pay() {
    return this.once(async () => {
      if (await payAdviserOrder(this.args.orderNo, this.signal)) await whileLoading(this.order.refresh())
    })
  }

  cancel() {
    return this.once(async () => {
      if (await whileLoading(cancelOrder(this.args.orderNo))) this.close()
      // The answer may have got lost, and who cancels a cancelled order deletes it.
      else await whileLoading(this.order.refresh())
    })
  }
}
