import { useState } from 'react'
import { apiGet, asObject } from '../../api'
import { ClausePage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { ImageCheckBox } from '../../ui/controls/ImageCheckBox'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import type { Overlay } from '../../ui/overlays/overlay'
import { showToast } from '../../ui/overlays/toast'
import { phrases } from '../../ui/phrases'
import styles from './purchase.module.css'

const agreement = '《关于授权顾问查看报告等说明》'

/** Says what the adviser will see. Only who has ticked the box, each time anew, can buy; the dialog stays until then. */
export function showPurchaseNotice(adviserName: string, onBuy: (notice: Overlay) => void) {
  let agreed = false
  showAppDialog({
    title: '购买服务须知',
    titleStyle: { color: 'var(--text-dark)' },
    content: (
      <div className={styles.notice}>
        <p className={styles.attention}>请注意</p>
        <p>
          购买开通此服务时后，将同意授权【{adviserName}
          】顾问查看您的及家人的训练报告、测试报告，气道廓清报告等，便于更好的进行健康指导服务。
        </p>
        <p>同时也会将您的注册手机号同步给顾问以便于顾问对您进行健康指导服务</p>
      </div>
    ),
    width: '6.5rem',
    buttonMode: 2,
    confirmText: '同意并购买',
    onConfirm: (notice) => (agreed ? onBuy(notice) : showToast(`请仔细阅读并同意${agreement}`)),
    footer: (
      <Consent
        onChange={(value) => {
          agreed = value
        }}
      />
    ),
  })
}

function Consent({ onChange }: { onChange: (agreed: boolean) => void }) {
  const [agreed, setAgreed] = useState(false)
  const change = (value: boolean) => {
    setAgreed(value)
    onChange(value)
  }
  return (
    <ImageCheckBox checked={agreed} onChange={change}>
      <span className={styles.consent}>
        请仔细阅读
        <button type="button" onClick={openAgreement}>
          {phrases(agreement)}
        </button>
      </span>
    </ImageCheckBox>
  )
}

async function openAgreement() {
  const query = { title: 'Ombrix用户授权开通顾问服务协议', apptype: 1 }
  const reply = await whileLoading(apiGet('appcommon/query-clause-one', query))
  if (!reply.ok) return showToast(reply.errorMsg || '加载失败')
  const { content } = asObject(reply.data) ?? {}
  openPage(ClausePage, {
    title: '用户授权开通顾问服务协议',
    clauseId: 0,
    content: typeof content === 'string' ? content : undefined,
  })
}
