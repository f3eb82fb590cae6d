import { apiGet, asObject } from '../../api'
import { HtmlContent } from '../../media/html'
import { showAppDialog } from '../../ui/overlays/appDialog'
import type { Overlay } from '../../ui/overlays/overlay'
import styles from './riskNotice.module.css'

/** The number of this app among those that share the clauses. */
const APP_TYPE = 9

interface RiskNotice {
  /** Under which the back end keeps the text. */
  readonly clause: string
  readonly agreeText: string
  /** Keeps the consent. Answers whether that worked: otherwise the notice stays. */
  readonly agree: () => Promise<boolean> | boolean
  /** Takes the notice away where nobody needs it any more. */
  readonly signal: AbortSignal
}

/**
 * Shows what somebody has to know before a training or therapy, and waits for their consent. Answers false when they refuse:
 * then the page that asked closes. Without a text there is nothing to consent to.
 */
export async function acceptsRisk({ clause, agreeText, agree, signal }: RiskNotice): Promise<boolean> {
  const reply = await apiGet('appcommon/query-clause-one', { title: clause, apptype: APP_TYPE }, { signal })
  const html = reply.ok && asObject(reply.data)?.content
  if (typeof html !== 'string' || !html) return true

  let refused = false
  const notice: Overlay = showAppDialog({
    title: '风险提示',
    content: (
      <div className={styles.notice}>
        <HtmlContent html={html} />
      </div>
    ),
    buttonMode: 2,
    cancelText: '拒绝',
    confirmText: agreeText,
    allowBack: false,
    barrierDismissible: false,
    onConfirm: async () => {
      if (await agree()) notice.close()
    },
    onCancel: () => {
      refused = true
      notice.close()
    },
  })
  signal.addEventListener('abort', () => notice.close())
  await notice.closed
  signal.throwIfAborted()
  return !refused
}
