import { openPage } from '../../app/navigation/navigator'
import { ClausePage } from '../../media/pages'
import { ImageCheckBox } from '../../ui/controls/ImageCheckBox'
import { lookupText } from '../../ui/texts'
import styles from './form.module.css'

const clauses = [
  { title: '用户协议', clauseId: 3, text: 'yonghuxieyi' },
  { title: '法律声明', clauseId: 1, text: 'falvshengm' },
  { title: '隐私政策', clauseId: 2, text: 'yinsixieyi' },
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
        {clauses.map(({ title, clauseId, text }) => (
          <button
            key={clauseId}
            type="button"
            className={styles.link}
            onClick={() => openPage(ClausePage, { title, clauseId })}
          >
            《{lookupText(text).trim()}》
          </button>
        ))}
      </p>
    </div>
  )
}
