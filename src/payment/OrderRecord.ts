import type { RequestOptions } from '../api/request'
import { RecordViewModel } from '../ui/states/RecordViewModel'

/** An order of any kind, as the pages about it show it. */
export class OrderRecord<Order> extends RecordViewModel<Order> {
  constructor(private readonly fetch: (options: RequestOptions) => Promise<Order>) {
    super()
  }

  /** Once the page has an order it loads anew by itself, so a lost network is no news then. */
  protected loadData(signal: AbortSignal) {
    return this.fetch({ signal, isQuiet: this.record !== undefined })
  }
}
