import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { PagedList } from '../../ui/lists/PagedList'
import { useModel } from '../../ui/useModel'
import { AfterSaleTab } from '../returns/AfterSaleTab'
import { OrderCard } from './OrderCard'
import { OrdersModel } from './OrdersModel'

function OrdersPage({ model }: { model: OrdersModel }) {
  const { titles, orders, returns, tab } = useModel(model)
  return (
    <PageFrame
      title="订单"
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={() => model.openNotes()}>
          退换货说明
        </button>
      }
      ownScroll
    >
      <SwipeTabs titles={titles} index={tab} onChange={(at) => model.show(at)}>
        {[
          ...orders.map((list, at) => (
            <PagedList key={at} model={list} className={cards.cards} emptyText="暂无数据" step={6}>
              {(order) => <OrderCard key={order.order_no} order={order} model={model} />}
            </PagedList>
          )),
          <AfterSaleTab key="returns" model={returns} />,
        ]}
      </SwipeTabs>
    </PageFrame>
  )
}

export default pageModule(OrdersModel, OrdersPage)
