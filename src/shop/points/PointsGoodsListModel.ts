import { FilteredPageModel } from '../../navigation/FilteredPageModel'
import { isLoggedIn } from '../../session/session'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { fetchPointsGoods } from './fetchPointsGoods'
import type { PointsGoods } from './PointsGoods'

interface Choice {
  id: number
  title: string
}

const choices = (...titles: string[]): Choice[] => titles.map((title, id) => ({ id, title }))

export const sortOrders = choices('综合排序', '呼吸豆升序', '呼吸豆降序', '兑换量降序')
export const priceRanges = choices('全部', '100-1000', '1001-5000', '5001-10000', '10001以上')

class PointsGoodsList extends PagedListModel<PointsGoods> {
  order = 0
  range = 0

  protected async loadPage(page: number) {
    if (!isLoggedIn()) return []
    return fetchPointsGoods({ page, order_by: this.order, search_jifen: this.range, task: 1 }, this.signal)
  }
}

export class PointsGoodsListModel extends FilteredPageModel {
  readonly goods = this.part(new PointsGoodsList())
  /** What the filters are called: the last choice in each. */
  headings = [sortOrders[0]!.title, '全部积分']

  override start() {
    this.goods.initData()
  }

  choose(filter: 'order' | 'range', { id, title }: Choice) {
    this.goods[filter] = id
    this.headings = this.headings.with(filter === 'order' ? 0 : 1, title)
    this.showFilter()
    this.goods.initData()
  }
}
