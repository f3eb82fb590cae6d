import { pageModule } from '../../navigation/Page'
import { OrderPayment } from '../../payment'
import { phrases } from '../../ui/phrases'
import { useModel } from '../../ui/useModel'
import { QuestionPaymentModel } from './QuestionPaymentModel'
import styles from './QuestionPaymentPage.module.css'

function QuestionPaymentPage({ model }: { model: QuestionPaymentModel }) {
  const { purpose } = useModel(model)
  return (
    <OrderPayment model={model}>
      <p className={styles.purpose}>{phrases(purpose)}</p>
    </OrderPayment>
  )
}

export default pageModule(QuestionPaymentModel, QuestionPaymentPage)
