import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import styles from '../../ui/card.module.css'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { PagedList } from '../../ui/lists/PagedList'
import { useModel } from '../../ui/useModel'
import { AdviserOrderItem } from './AdviserOrderItem'
import { AdviserServiceOrdersModel } from './AdviserServiceOrdersModel'

function AdviserServiceOrdersPage({ model }: { model: AdviserServiceOrdersModel }) {
  const { titles, lists, tab } = useModel(model)
  return (
    <PageFrame title="顾问服务订单" onBack={() => model.back()} ownScroll>
      <SwipeTabs titles={titles} index={tab} onChange={(at) => model.selectTab(at)}>
        {lists.map((list, at) => (
          <PagedList key={at} model={list} className={styles.cards} emptyText="暂无数据">
            {(order) => <AdviserOrderItem key={order.order_no} order={order} model={model} />}
          </PagedList>
        ))}
      </SwipeTabs>
    </PageFrame>
  )
}

export default pageModule(AdviserServiceOrdersModel, AdviserServiceOrdersPage)
