import type { ReactNode } from 'react'
import { useModel } from '../ui/useModel'
import { PaymentFrame } from './PaymentFrame'
import type { PaymentModel } from './PaymentModel'

interface OrderPaymentProps {
  // biome-ignore lint/suspicious/noExplicitAny: whichever order it is, it's paid in the same way
  model: PaymentModel<any, any>
  /** What for. */
  children: ReactNode
}

/** The page on which an order is paid. */
export function OrderPayment({ model, children }: OrderPaymentProps) {
  const { timeLeft, isCancelled, amount, method } = useModel(model)
  return (
    <PaymentFrame
      title="支付"
      onBack={() => model.back()}
      timeLeft={isCancelled ? undefined : timeLeft}
      price={`￥${amount}`}
      method={method}
      onMethod={(chosen) => model.choose(chosen)}
      amount={amount}
      onPay={() => model.pay()}
    >
      {children}
    </PaymentFrame>
  )
}
