import { showAppDialog } from '../../ui/overlays/appDialog'
import type { Overlay } from '../../ui/overlays/overlay'

/** Answers whether a question is asked without a name, or nothing when the user has left that open. */
export async function chooseAnonymity(): Promise<boolean | undefined> {
  let answer: boolean | undefined
  const choose = (isAnonymous: boolean) => (dialog: Overlay) => {
    answer = isAnonymous
    dialog.close()
  }
  await showAppDialog({
    message: '是否使用匿名提问？',
    buttonMode: 2,
    confirmText: '是',
    cancelText: '否',
    onConfirm: choose(true),
    onCancel: choose(false),
  }).closed
  return answer
}
