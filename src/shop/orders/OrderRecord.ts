import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { fetchShopOrder } from './fetchShopOrder'
import type { ShopOrder } from './ShopOrder'

/** One order, as pages about it show it. */
export class OrderRecord extends RecordViewModel<ShopOrder> {
  constructor(private readonly orderNo: string) {
    super()
  }

  /** Once the page has an order it loads anew by itself, so a lost network is no news then. */
  protected loadData() {
    const isQuiet = this.record !== undefined
    return fetchShopOrder(this.orderNo, { signal: this.signal, isQuiet })
  }
}
