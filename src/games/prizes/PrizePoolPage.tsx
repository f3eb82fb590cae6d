import { PageModel, pageModule } from '../../navigation/Page'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { fetchPool } from './fetchPrizes'
import { PrizeListPage, PrizeRow } from './PrizeList'
import type { TitledImageItem } from './prizeRecords'

class PrizePool extends PagedListModel<TitledImageItem> {
  protected loadPage(page: number) {
    return fetchPool(1, page, this.signal)
  }
}

class PrizePoolModel extends PageModel {
  readonly prizes = this.part(new PrizePool())

  override start() {
    this.prizes.initData()
  }
}

const PrizePoolPage = ({ model }: { model: PrizePoolModel }) => (
  <PrizeListPage title="全部奖品" prizes={model.prizes} onBack={() => model.back()}>
    {(prize) => <PrizeRow key={prize.id} prize={prize} />}
  </PrizeListPage>
)

export default pageModule(PrizePoolModel, PrizePoolPage)
