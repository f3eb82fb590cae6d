import { CircleCheck, Clock, type LucideIcon, Undo2 } from 'lucide-react'
import type { ReactNode } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { PayCountdown } from '../../payment'
import { BorderedButton, CopyButton } from '../../ui/controls/buttons'
import { SettingsGroup, SettingsRow } from '../../ui/controls/SettingsRow'
import { copyText } from '../../ui/copyText'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { decimalText } from '../../ui/texts/decimalText'
import { AdviserOrderDetailModel } from './AdviserOrderDetailModel'
import styles from './AdviserOrderDetailPage.module.css'
import type { AdviserServiceOrder } from './AdviserServiceOrder'
import { OrderedQuestion } from './OrderedQuestion'
import { amountDue, isPaid, orderView } from './orderView'

function AdviserOrderDetailPage({ model }: { model: AdviserOrderDetailModel }) {
  const { order } = model
  return (
    <PageFrame title="" name="订单详情" bar="band" onBack={() => model.back()}>
      <ViewStateBody model={order} onRetry={() => order.load()}>
        {() => <Order model={model} order={order.record!} />}
      </ViewStateBody>
    </PageFrame>
  )
}

function Order({ model, order }: { model: AdviserOrderDetailModel; order: AdviserServiceOrder }) {
  const { title, isQuestion, mayPay, mayCancel, mayDelete } = orderView(order)
  const Icon = iconOf(order)
  return (
    <>
      <div className={styles.state}>
        <Icon size={32} aria-hidden />
        <h2>{title}</h2>
        {mayPay && <BorderedButton onClick={() => model.pay()}>支付</BorderedButton>}
      </div>
      <section className={styles.content}>
        <h2>{isQuestion ? '问答信息' : '订单信息'}</h2>
        {isQuestion ? <OrderedQuestion order={order} /> : order.title}
      </section>
      <SettingsGroup>
        <SettingsRow
          divider
          title="订单编号"
          trailing={
            <>
              {order.order_no}
              <CopyButton onClick={() => copyText(order.order_no)} />
            </>
          }
        />
        {factsOf(order).map(([name, value]) => (
          <SettingsRow key={name} divider title={name} text={value} hideArrow />
        ))}
      </SettingsGroup>
      {(mayCancel || mayDelete) && (
        <div className={styles.foot}>
          <BorderedButton onClick={() => model.cancel()}>
            {mayCancel ? '取消订单' : '删除订单'}
          </BorderedButton>
        </div>
      )}
    </>
  )
}

function iconOf(order: AdviserServiceOrder): LucideIcon {
  if (order.state === 0) return Clock
  return isPaid(order) ? CircleCheck : Undo2
}

const yuan = (amount?: number) => amount !== undefined && `${decimalText(amount)}元`

/** What the back end doesn't tell is left out. */
function factsOf(order: AdviserServiceOrder): [name: string, value: ReactNode][] {
  const { price, post_date, pay_date, pay_type, endtime, payableUntil } = order
  const facts: [string, ReactNode][] = [
    ['下单时间', post_date],
    ['应付金额', yuan(amountDue(order))],
  ]
  if (order.state === 0) {
    const left = payableUntil ? (
      <>
        剩余 <PayCountdown until={payableUntil} />
      </>
    ) : (
      endtime
    )
    facts.push(['截止时间', endtime === '0' ? '已过期' : left])
  } else if (isPaid(order) || pay_date) {
    facts.push(['支付金额', yuan(price)], ['支付时间', pay_date], ['支付方式', pay_type])
  }
  return facts.filter(([, value]) => value)
}

export default pageModule(AdviserOrderDetailModel, AdviserOrderDetailPage)
