import { Headset } from 'lucide-react'
import { BorderedButton } from '../../ui/controls/buttons'
import { GoodsRow } from '../../ui/controls/GoodsRow'
import { beansText } from '../../ui/texts/beansText'
import { decimalText } from '../../ui/texts/decimalText'
import { goodsRowOf } from './goodsRowOf'
import styles from './OrderCard.module.css'
import type { OrdersModel } from './OrdersModel'
import { orderActions } from './orderActions'
import { orderLabel } from './orderStatus'
import { isForBeans, type ShopOrder, wasNeverPaid } from './ShopOrder'

/** An order in a list, with what can be done about it. */
export function OrderCard({ order, model }: { order: ShopOrder; model: OrdersModel }) {
  if (isForBeans(order) && order.orederitems.length === 0)
    return <li className={styles.broken}>兑换商品信息返回错误</li>
  return (
    <li className={styles.order}>
      <button type="button" className={styles.open} aria-label="订单详情" onClick={() => model.open(order)} />
      <p className={styles.head}>
        <b>{orderLabel(order)}</b>
        <span>订单号: {order.order_no}</span>
      </p>
      {order.orederitems.map((item, at) => (
        <GoodsRow key={at} {...goodsRowOf(order, item)} />
      ))}
      <Amounts order={order} />
      <div className={styles.foot}>
        <button type="button" className={styles.service} onClick={() => model.consult(order)}>
          <Headset size={18} aria-hidden />
          客服
        </button>
        {orderActions(order).map((action) => (
          <BorderedButton key={action} filled={action === '付款'} onClick={() => model.act(order, action)}>
            {action}
          </BorderedButton>
        ))}
      </div>
    </li>
  )
}

function Amounts({ order }: { order: ShopOrder }) {
  if (isForBeans(order))
    return (
      <p className={styles.amounts}>
        <span>
          已付款: <b>{beansText(order.price)}呼吸豆</b>
        </span>
      </p>
    )
  const { total = '--', final = '--', preferential = 0 } = order.pricedetail ?? {}
  return (
    <p className={styles.amounts}>
      <span>总价:¥ {total}</span>
      <span>
        优惠:<b>¥{decimalText(preferential)}</b>
      </span>
      <span>
        {amountName(order)}: <b>¥{final}</b>
      </span>
    </p>
  )
}

function amountName(order: ShopOrder): string {
  if (order.state === 0) return '需付款'
  return wasNeverPaid(order) ? '未付款' : '已付款'
}
