import { apiGet, recordsOf } from '../../api'
import { record } from '../../api/read'
import { PageModel, pageModule } from '../../app/navigation/Page'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { PrizeListPage, PrizeRow } from './PrizeList'
import { TitledImageItem } from './pointsRecords'

const Prize = record({ reward: TitledImageItem.required() })

class PrizePool extends PagedListModel<TitledImageItem> {
  protected async loadPage(page: number) {
    const query = { is_page: 1, page, per_page: 20 }
    const reply = await apiGet('veridaza/luckydraw/getpoollist', query, { signal: this.signal })
    return recordsOf(reply, { fromJson: (json) => Prize.fromJson(json).reward })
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
