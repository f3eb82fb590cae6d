import { Clock } from 'lucide-react'
import type { ReactNode } from 'react'
import { PageFrame } from '../navigation/PageFrame'
import { phrases } from '../ui/phrases'
import { useModel } from '../ui/useModel'
import styles from './OrderPayment.module.css'
import type { PaymentModel } from './PaymentModel'
import { PriceBar } from './PriceBar'
import type { PayMethod } from './payOrder'

const methods: [PayMethod, string][] = [
  ['wechat', '微信'],
  ['alipay', '支付宝'],
]

interface OrderPaymentProps {
  // biome-ignore lint/suspicious/noExplicitAny: whichever order it is, it's paid in the same way
  model: PaymentModel<any, any, any>
  title?: string
  /** What the order costs before anything is taken off, with the sign of the currency. */
  price?: string
  /** What for. */
  children: ReactNode
}

/** The page on which an order is paid: the time left, what it costs, how to pay, and the button for it. */
export function OrderPayment({ model, title = '支付', price, children }: OrderPaymentProps) {
  const { timeLeft, isCancelled, amount, method } = useModel(model)
  return (
    <PageFrame
      title={title}
      onBack={() => model.back()}
      footer={
        !isCancelled && (
          <PriceBar button="确认支付" onClick={() => model.pay()}>
            <span>实际支付: </span>
            <strong>￥{amount}</strong>
          </PriceBar>
        )
      }
    >
      <p className={styles.notice}>
        <Clock size={18} aria-hidden />
        <span>
          {isCancelled ? (
            phrases('订单已取消，无法支付')
          ) : (
            <>
              请在<b>{timeLeft}</b>内完成支付，超时订单自动取消
            </>
          )}
        </span>
      </p>
      <section className={styles.card}>
        <p className={styles.price}>
          支付金额<strong>{price ?? `￥${amount}`}</strong>
        </p>
        {children}
      </section>
      <fieldset className={styles.card} hidden={isCancelled}>
        <legend className={styles.heading}>选择支付方式</legend>
        {methods.map(([value, name]) => (
          <label key={value} className={styles.method}>
            <span className={styles.mark} data-method={value} aria-hidden>
              {name.slice(0, 1)}
            </span>
            {name}
            <input
              type="radio"
              name="method"
              checked={method === value}
              onChange={() => model.choose(value)}
            />
          </label>
        ))}
      </fieldset>
    </PageFrame>
  )
}
