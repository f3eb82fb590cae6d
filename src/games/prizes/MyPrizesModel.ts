import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { PointsCheckoutPage } from '../../shop/pages'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { fetchWins } from './fetchPrizes'
import type { LuckyDrawRecord } from './prizeRecords'

class MyPrizes extends PagedListModel<LuckyDrawRecord> {
  protected loadPage(page: number) {
    return fetchWins(0, page, this.signal)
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
