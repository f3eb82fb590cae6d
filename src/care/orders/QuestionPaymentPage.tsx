import { pageModule } from '../../app/navigation/Page'
import { PaymentFrame } from '../../payment'
import { useModel } from '../../ui/useModel'
import { QuestionPaymentModel } from './QuestionPaymentModel'
import styles from './QuestionPaymentPage.module.css'

function QuestionPaymentPage({ model }: { model: QuestionPaymentModel }) {
  const { timeLeft, amount, purpose, method } = useModel(model)
  return (
    <PaymentFrame
      title="支付"
      onBack={() => model.back()}
      timeLeft={timeLeft}
      method={method}
      onMethod={(chosen) => model.choose(chosen)}
      amount={amount}
      onPay={() => model.pay()}
    >
      <div className={styles.amount}>
        <h2>支付金额</h2>
        <strong>￥{amount}</strong>
        <p className={styles.purpose}>{purpose}</p>
      </div>
    </PaymentFrame>
  )
}

export default pageModule(QuestionPaymentModel, QuestionPaymentPage)
