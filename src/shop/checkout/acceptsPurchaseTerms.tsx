import { ClausePage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { askUser } from '../../ui/overlays/appDialog'
import { phrases } from '../../ui/phrases'
import styles from './acceptsPurchaseTerms.module.css'

const agreement = { title: 'Ombrix会员服务协议', clauseId: 23 }

/** Asks for the consent to what a membership brings with it. */
export const acceptsPurchaseTerms = () =>
  askUser({
    title: agreement.title,
    content: (
      <p className={styles.text}>
        在购买服务包前，请务必仔细阅读并充分理解
        <button type="button" onClick={() => openPage(ClausePage, agreement)}>
          {phrases(`《${agreement.title}》`)}
        </button>
        如您同意，请点击同意开始购买服务
      </p>
    ),
    confirmText: '同意',
  })
