import { apiGet, recordsOf } from '../../api'
import { TribeInfo } from '../../care'
import { PagedListModel } from '../../ui/lists/PagedListModel'

/** The tribes of one tab, in the order that was chosen. */
export class TribeTabListModel extends PagedListModel<TribeInfo> {
  constructor(private readonly type: number) {
    super()
  }

  override setError(error: unknown) {
    super.setError(error)
    this.showRefusalToast()
  }

  protected async loadPage(page: number, order: string) {
    const fields = { type: this.type, order_filed: order, order_value: 'desc', page, per_page: 20 }
    return recordsOf(await apiGet('tribe/app/tribelist', fields, { signal: this.signal }), TribeInfo)
  }
}
