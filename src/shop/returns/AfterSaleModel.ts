import { openPage } from '../../navigation/navigator'
import { BaseModel } from '../../ui/BaseModel'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { showAppDialog } from '../../ui/overlays/appDialog'
import {
  AfterSaleProgressPage,
  ReturnApplicationPage,
  ReturnShipmentPage,
  ShopOrderInvoicePage,
} from '../pages'
import type { AfterSaleRecord } from './AfterSaleRecord'
import { fetchAfterSales, HISTORY, POSSIBLE, UNDER_WAY } from './fetchAfterSales'

const tabs = [
  ['申请售后', POSSIBLE],
  ['处理中', UNDER_WAY],
  ['申请记录', HISTORY],
] as const

/** It comes whole. */
class AfterSaleList extends PagedListModel<AfterSaleRecord> {
  constructor(readonly status: number) {
    super()
  }

  protected async loadPage() {
    return { items: await fetchAfterSales(this.status, this.signal), complete: true }
  }
}

/** What can be given back or exchanged, and how that is going. */
export class AfterSaleModel extends BaseModel {
  readonly titles = tabs.map(([title]) => title)
  readonly lists = tabs.map(([, status]) => this.part(new AfterSaleList(status)))
  tab = 0

  comeIntoView() {
    return this.lists[this.tab]!.comeIntoView()
  }

  outdate() {
    for (const list of this.lists) list.outdate()
  }

  show(tab: number) {
    this.tab = tab
    this.notify()
    this.reload()
  }

  /** What the list has shown may have been settled since: until that's known, it offers nothing. */
  private reload() {
    this.lists[this.tab]!.initData()
  }

  async apply(record: AfterSaleRecord, kind: 1 | 2) {
    if (await openPage(ReturnApplicationPage, { record, kind })) this.reload()
  }

  openProgress({ id }: AfterSaleRecord) {
    openPage(AfterSaleProgressPage, { id })
  }

  async ship({ id }: AfterSaleRecord) {
    if (await openPage(ReturnShipmentPage, { id })) this.reload()
  }

  requestInvoice({ id, kaipiao, price }: AfterSaleRecord) {
    return this.once(async () => {
      if (kaipiao === '开票中')
        return showAppDialog({ title: '开票申请已提交', message: '请耐心等待', showClose: true })
      if (!(await openPage(ShopOrderInvoicePage, { id, amount: price }))) return
      for (const list of this.lists)
        list.changeItems((one) => (one.id === id ? { ...one, kaipiao: '开票中' } : one))
    })
  }
}
