import { recordConsent } from '../../api/consent'
import { ClausePage, clauses } from '../../media/pages'
import { exitApp } from '../../navigation/exitApp'
import { openPage } from '../../navigation/navigator'
import { DialogButtonRow } from '../../ui/controls/DialogButtonRow'
import { type Overlay, showModalDialog } from '../../ui/overlays/overlay'
import styles from './showConsentDialog.module.css'

/** Stays until the user agrees or, by a refusal, ends the app. */
export async function showConsentDialog() {
  await showModalDialog((dialog) => <ConsentDialog dialog={dialog} />, {
    allowBack: false,
    barrierDismissible: false,
  }).closed
}

function ConsentDialog({ dialog }: { dialog: Overlay }) {
  const agree = () => {
    recordConsent(true)
    dialog.close()
  }
  const refuse = () => {
    recordConsent(false)
    exitApp()
  }
  return (
    <div className={styles.box} role="dialog" aria-modal aria-labelledby="consent-title">
      <h2 id="consent-title" className={styles.title}>
        欢迎来到Ombrix
      </h2>
      <p className={styles.text}>
        感谢您使用Ombrix产品，为了让您更加放心地使用Ombrix的产品及服务，请您点击下方蓝色链接查看并充分理解
        {Object.values(clauses).map((clause) => (
          <button
            key={clause.clauseId}
            type="button"
            className={styles.link}
            onClick={() => openPage(ClausePage, clause)}
          >
            《{clause.title}》
          </button>
        ))}
        协议的内容，以便您能够更好地行使个人权利及保护个人信息。如您同意协议内容，请点击"同意并使用"，开始使用我们产品和服务，感谢您的信任。
      </p>
      <DialogButtonRow
        count={2}
        cancelText="暂不使用"
        confirmText="同意并使用"
        onCancel={refuse}
        onConfirm={agree}
      />
    </div>
  )
}
