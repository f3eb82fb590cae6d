import { apiGet, recordsOf } from '../../api'
import { TribeInfo } from '../../care'
import { PagedListModel } from '../../ui/lists/PagedListModel'

/** The tribes of one tab, in the order that the page tells. */
export class TribeTabListModel extends PagedListModel<TribeInfo> {
  constructor(
    private readonly type: number,
    private readonly order: () => string,
  ) {
    super()
  }

  override setError(error: unknown) {
    super.setError(error)
    this.showRefusalToast()
  }

  protected async loadPage(page: number) {
    const query = { type: this.type, order_filed: this.order(), order_value: 'desc', page, per_page: 20 }
    return recordsOf(await apiGet('tribe/app/tribelist', query, { signal: this.signal }), TribeInfo)
  }
}
