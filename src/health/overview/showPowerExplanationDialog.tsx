import { X } from 'lucide-react'
import { type Overlay, showModalDialog } from '../../ui/overlays/overlay'
import { phrases } from '../../ui/phrases'
import styles from './showPowerExplanationDialog.module.css'

/** What "功力" is made of, each part of two measures. */
const components = [
  {
    title: '力量（MIP/MEP)',
    subtitle: '组合计算后获得力量提升',
    description: '对呼吸肌强度测定\nMIP=最大吸气压\nMEP=最大呼气压',
  },
  {
    title: '体力（FVC/FIVC)',
    subtitle: '组合计算后获得体力提升',
    description: '对呼气和吸气肺活量的测定\nFVC=最大速度呼出的气量\nFIVC=最大速度吸入的气量',
  },
  {
    title: '爆发力（PIF/PEF)',
    subtitle: '组合计算后获得爆发力提升',
    description: '对气道的通气性进行测定\nPIF=吸气峰值流速\nPEF=呼气峰值流速',
  },
  {
    title: '恢复力（FIV1/FEV1)',
    subtitle: '组合计算后获得恢复力提升',
    description: '一秒钟内的平均呼气和吸气容积\nFIV1=一秒用力吸气容积\nFEV1=一秒用力呼气容积',
  },
]

/** Explains the "功力" of a patient. Settles when the user has closed it. */
export const showPowerExplanationDialog = () =>
  showModalDialog((dialog) => <PowerExplanation dialog={dialog} />, { barrierDismissible: false }).closed

function PowerExplanation({ dialog }: { dialog: Overlay }) {
  return (
    <div className={styles.dialog} role="dialog" aria-modal aria-label="功力">
      <PowerPicture />
      <div className={styles.panel}>
        <h2>功力</h2>
        <p className={styles.summary}>{phrases('由体力、力量、爆发力、恢复力组合计算组成')}</p>
        <dl className={styles.components}>
          {components.map(({ title, subtitle, description }) => (
            <div key={title}>
              <dt>{title}</dt>
              <dd>{subtitle}</dd>
              <dd className={styles.description}>{description}</dd>
            </div>
          ))}
        </dl>
      </div>
      <button type="button" className={styles.close} aria-label="关闭" onClick={() => dialog.close()}>
        <X size="0.4rem" />
      </button>
    </div>
  )
}

/** Four parts make one power. */
function PowerPicture() {
  return (
    <svg className={styles.picture} viewBox="0 0 120 105" aria-hidden fill="none">
      <circle cx="60" cy="52" r="50" fill="#ffede5" />
      <g strokeWidth="9" strokeLinecap="round">
        <path d="M66 17a36 36 0 0 1 29 29" stroke="#f15353" />
        <path d="M95 58a36 36 0 0 1-29 29" stroke="#ff9a3d" />
        <path d="M54 87a36 36 0 0 1-29-29" stroke="#33befe" />
        <path d="M25 46a36 36 0 0 1 29-29" stroke="#45b56e" />
      </g>
      <path
        d="M64 31 46 56h12l-3 18 19-26H61z"
        fill="#ffb02e"
        stroke="#fff"
        strokeWidth="3"
        strokeLinejoin="round"
      />
    </svg>
  )
}
