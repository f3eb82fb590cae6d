import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { DropDownFilterBar } from '../../ui/controls/DropDownFilterBar'
import styles from '../../ui/goodsGrid.module.css'
import { PagedList } from '../../ui/lists/PagedList'
import { ChoiceList } from '../../ui/pickers/ChoiceList'
import { useModel } from '../../ui/useModel'
import { PointsGoodsCard } from './PointsGoodsCard'
import { PointsGoodsListModel, priceRanges, sortOrders } from './PointsGoodsListModel'

const filters = [
  ['order', sortOrders],
  ['range', priceRanges],
] as const

function PointsGoodsListPage({ model }: { model: PointsGoodsListModel }) {
  const { goods, headings, openFilter } = useModel(model)
  return (
    <PageFrame title="呼吸精选" onBack={() => model.close()} ownScroll>
      <DropDownFilterBar
        open={openFilter}
        onOpen={(at) => model.showFilter(at)}
        filters={filters.map(([filter, choices], at) => ({
          title: headings[at]!,
          menu: () => (
            <ChoiceList
              choices={choices}
              chosen={goods[filter]}
              onChoose={(choice) => model.choose(filter, choice)}
            />
          ),
        }))}
      />
      <PagedList model={goods} className={styles.grid} emptyText="暂无数据" step={8}>
        {(item) => (
          <li key={item.id}>
            <PointsGoodsCard goods={item} />
          </li>
        )}
      </PagedList>
    </PageFrame>
  )
}

export default pageModule(PointsGoodsListModel, PointsGoodsListPage)
