import { apiGet, recordsOf } from '../../api'
import { openPage } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { PointsCheckoutPage } from '../../shop/pages'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { LuckyDrawRecord } from './pointsRecords'

class MyPrizes extends PagedListModel<LuckyDrawRecord> {
  protected async loadPage(page: number) {
    const query = { all: 0, page, per_page: 20 }
    const reply = await apiGet('veridaza/luckydraw/prizelist', query, { signal: this.signal })
    return recordsOf(reply, LuckyDrawRecord)
  }
}

/** What the user has won. */
export class MyPrizesModel extends PageModel {
  readonly prizes = this.part(new MyPrizes())

  override start() {
    this.prizes.initData()
  }

  /** Has it sent to an address. */
  async claim(id: number) {
    await openPage(PointsCheckoutPage, { id, isPrize: true })
    this.prizes.refresh(this.prizes.currentPage)
  }
}
