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
      price={`￥${amount}`}
      method={method}
      onMethod={(chosen) => model.choose(chosen)}
      amount={amount}
      onPay={() => model.pay()}
    >
      <p className={styles.purpose}>{purpose}</p>
    </PaymentFrame>
  )
}

export default pageModule(QuestionPaymentModel, QuestionPaymentPage)
