import { apiGet, asObject } from '../../api'
import { afterMeasuring } from '../../navigation/navigator'
import styles from '../../ui/notice.module.css'
import { showAppDialog } from '../../ui/overlays/appDialog'
import type { Overlay } from '../../ui/overlays/overlay'
import { HtmlContent } from './HtmlContent'

export interface ConsentOptions {
  title: string
  /** Under which the back end keeps the text, and the number of this app among those that share it. */
  clause: string
  appType: number
  refuseText: string
  agreeText: string
  /** Keeps the consent. Answers whether that worked: otherwise the dialog stays. */
  agree: () => Promise<boolean> | boolean
  /** Lets the back key leave the question open. */
  allowBack?: boolean
  /** Takes the dialog away where nobody needs it any more. */
  signal: AbortSignal
}

/** Shows a clause and waits for the consent to it. Answers nothing where it stays open, as without a text to consent to. */
export async function acceptsClause(options: ConsentOptions): Promise<boolean | undefined> {
  const { title, clause, appType, refuseText, agreeText, agree, allowBack = false, signal } = options
  const reply = await apiGet('appcommon/query-clause-one', { title: clause, apptype: appType }, { signal })
  const html = reply.ok && asObject(reply.data)?.content
  if (typeof html !== 'string' || !html) return undefined
  // Somebody may be measured by now on a page above the one that asks.
  await new Promise<void>(afterMeasuring)
  signal.throwIfAborted()

  let agreed: boolean | undefined
  const answer = (dialog: Overlay, isConsent: boolean) => {
    agreed = isConsent
    dialog.close()
  }
  const dialog = showAppDialog({
    title,
    content: (
      <div className={styles.notice}>
        <HtmlContent html={html} />
      </div>
    ),
    wide: true,
    buttonMode: 2,
    cancelText: refuseText,
    confirmText: agreeText,
    allowBack,
    barrierDismissible: false,
    onConfirm: async (open) => {
      if (await agree()) answer(open, true)
    },
    onCancel: (open) => answer(open, false),
  })
  signal.addEventListener('abort', () => dialog.close())
  await dialog.closed
  signal.throwIfAborted()
  return agreed
}
