import { PayCountdown } from '../../payment'
import { BorderedButton } from '../../ui/controls/buttons'
import { phrases } from '../../ui/phrases'
import { decimalText } from '../../ui/texts/decimalText'
import { useSecondsUntil } from '../../ui/useByTheClock'
import { formatCountdownSeconds } from '../paidServices/remainingTime'
import styles from './AdviserOrderItem.module.css'
import type { AdviserServiceOrder } from './AdviserServiceOrder'
import type { AdviserServiceOrdersModel } from './AdviserServiceOrdersModel'
import { OrderedQuestion } from './OrderedQuestion'
import { orderView } from './orderView'

interface AdviserOrderItemProps {
  order: AdviserServiceOrder
  model: AdviserServiceOrdersModel
}

export function AdviserOrderItem({ order, model }: AdviserOrderItemProps) {
  const { title, isQuestion, kind, hint, mayPay, mayCancel, mayDelete, chat } = orderView(order)
  const adviser = order.tribe?.user?.name
  return (
    <li className={styles.order}>
      <button type="button" className={styles.open} onClick={() => model.open(order)}>
        <span className={styles.head}>
          <b>{title}</b>
          <span>订单号：{order.order_no}</span>
        </span>
        {isQuestion ? <OrderedQuestion order={order} /> : <strong>{kind}</strong>}
      </button>
      <ServicePeriod order={order} />
      {hint && (
        <p className={styles.hint}>
          {phrases(hint[0])}
          {order.payableUntil && <PayCountdown until={order.payableUntil} />}
          {phrases(hint[1])}
        </p>
      )}
      <div className={styles.foot}>
        {isQuestion ? (
          <Price name="悬赏" price={order.question?.reward} />
        ) : (
          <div>
            <Price name="价格" price={order.price} />
            {adviser && (
              <p className={styles.adviser}>
                {adviser}顾问的{kind}
              </p>
            )}
          </div>
        )}
        {isQuestion && mayCancel && (
          <BorderedButton onClick={() => model.cancel(order)}>取消订单</BorderedButton>
        )}
        {isQuestion && mayDelete && (
          <BorderedButton onClick={() => model.delete(order)}>删除订单</BorderedButton>
        )}
        {isQuestion && mayPay && (
          <BorderedButton filled onClick={() => model.pay(order)}>
            付款
          </BorderedButton>
        )}
        {chat && <BorderedButton onClick={() => model.openChat(order)}>进入会话</BorderedButton>}
      </div>
      {order.reviewedUntil && <ReviewCountdown until={order.reviewedUntil} />}
    </li>
  )
}

function Price({ name, price }: { name: string; price?: number }) {
  return (
    <p>
      {price !== undefined && (
        <>
          {name}：<b className={styles.price}>￥{decimalText(price)}</b>
        </>
      )}
    </p>
  )
}

function ServicePeriod({ order }: { order: AdviserServiceOrder }) {
  const { healthadvice_start_time: start, healthadvice_end_time: end } = order
  if ([start, end].some((time) => !time || time === '0')) return null
  return (
    <div className={styles.period}>
      <p>服务开始时间：{start}</p>
      <p>服务到期时间：{end}</p>
    </div>
  )
}

function ReviewCountdown({ until }: { until: number }) {
  const seconds = useSecondsUntil(until)
  if (!seconds) return null
  return (
    <p className={styles.review}>
      顾问审核倒计时：<b>{formatCountdownSeconds(seconds)}</b>
    </p>
  )
}
