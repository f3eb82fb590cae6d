import { ClausePage, clauses } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { lookupText } from '../../platform/texts'
import { ImageCheckBox } from '../../ui/controls/ImageCheckBox'
import { hideToast } from '../../ui/overlays/toast'
import styles from './form.module.css'

const links = [
  { text: 'yonghuxieyi', clause: clauses.userAgreement },
  { text: 'falvshengm', clause: clauses.legalNotice },
  { text: 'yinsixieyi', clause: clauses.privacy },
] as const

interface AgreementRowProps {
  agreed: boolean
  onChange: (agreed: boolean) => void
}

/** What everyone agrees to who logs in or registers. It belongs into the page's footer, where no notice covers it. */
export function AgreementRow({ agreed, onChange }: AgreementRowProps) {
  const change = (agreed: boolean) => {
    // What asked for it may lie on the button that comes next.
    hideToast()
    onChange(agreed)
  }
  return (
    <div className={styles.agreement}>
      <ImageCheckBox checked={agreed} onChange={change}>
        {lookupText('tongyixieyi')}
      </ImageCheckBox>
      <p>
        {links.map(({ text, clause }) => (
          <button
            key={text}
            type="button"
            className={styles.link}
            onClick={() => openPage(ClausePage, clause)}
          >
            《{lookupText(text).trim()}》
          </button>
        ))}
      </p>
    </div>
  )
}
