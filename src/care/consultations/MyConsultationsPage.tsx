import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import styles from '../../ui/card.module.css'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { PagedList } from '../../ui/lists/PagedList'
import { useModel } from '../../ui/useModel'
import { ConsultationCard } from './ConsultationCard'
import { MyConsultationsModel } from './MyConsultationsModel'

function MyConsultationsPage({ model }: { model: MyConsultationsModel }) {
  const { titles, lists, tab } = useModel(model)
  return (
    <PageFrame title="我的问诊" onBack={() => model.back()} ownScroll>
      <SwipeTabs titles={titles} index={tab} onChange={(at) => model.show(at)}>
        {lists.map((list, at) => (
          <PagedList key={titles[at]} model={list} className={styles.cards} emptyText="暂无数据">
            {(order) => (
              <ConsultationCard
                key={order.order_no}
                order={order}
                onOpen={() => list.open(order)}
                onRate={() => list.rate(order)}
              />
            )}
          </PagedList>
        ))}
      </SwipeTabs>
    </PageFrame>
  )
}

export default pageModule(MyConsultationsModel, MyConsultationsPage)
