import { openPage } from '../../app/navigation/navigator'
import { ClausePage, clauses } from '../../media/pages'
import { ImageCheckBox } from '../../ui/controls/ImageCheckBox'
import { lookupText } from '../../ui/texts'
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

/** What everyone agrees to who logs in or registers. */
export function AgreementRow({ agreed, onChange }: AgreementRowProps) {
  return (
    <div className={styles.agreement}>
      <ImageCheckBox checked={agreed} onChange={onChange}>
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
