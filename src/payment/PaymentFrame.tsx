import { Clock } from 'lucide-react'
import type { ReactNode } from 'react'
import { PageFrame } from '../navigation/PageFrame'
import { phrases } from '../ui/phrases'
import styles from './PaymentFrame.module.css'
import { PriceBar } from './PriceBar'
import type { PayMethod } from './payOrder'

interface PaymentFrameProps {
  title: string
  onBack: () => void
  /** How long the order can still be paid; none where it was cancelled. */
  timeLeft?: string
  /** What it costs at first, with the sign of the currency. */
  price: string
  /** What for. */
  children: ReactNode
  method: PayMethod
  onMethod: (method: PayMethod) => void
  /** What is paid in the end, as text. */
  amount: string
  onPay: () => void
}

const methods: [PayMethod, string][] = [
  ['wechat', '微信'],
  ['alipay', '支付宝'],
]

/** A page on which something is paid: the time left, what it costs, how to pay, and the button for it. */
export function PaymentFrame(props: PaymentFrameProps) {
  const { title, onBack, timeLeft, price, children, method, onMethod, amount, onPay } = props
  const isPayable = timeLeft !== undefined
  return (
    <PageFrame
      title={title}
      onBack={onBack}
      footer={
        isPayable && (
          <PriceBar button="确认支付" onClick={onPay}>
            <span>实际支付: </span>
            <strong>￥{amount}</strong>
          </PriceBar>
        )
      }
    >
      <p className={styles.notice}>
        <Clock size={18} aria-hidden />
        <span>
          {isPayable ? (
            <>
              请在<b>{timeLeft}</b>内完成支付，超时订单自动取消
            </>
          ) : (
            phrases('订单已取消，无法支付')
          )}
        </span>
      </p>
      <section className={styles.card}>
        <p className={styles.price}>
          支付金额<strong>{price}</strong>
        </p>
        {children}
      </section>
      <fieldset className={styles.card} hidden={!isPayable}>
        <legend className={styles.heading}>选择支付方式</legend>
        {methods.map(([value, name]) => (
          <label key={value} className={styles.method}>
            <span className={styles.mark} data-method={value} aria-hidden>
              {name.slice(0, 1)}
            </span>
            {name}
            <input type="radio" name="method" checked={method === value} onChange={() => onMethod(value)} />
          </label>
        ))}
      </fieldset>
    </PageFrame>
  )
}
