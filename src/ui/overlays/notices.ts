import { type AppDialogOptions, askUser, showAppDialog } from './appDialog'
import type { Overlay } from './overlay'

/** Tells why a page can't go on. When the answer is true the page that asked closes itself. */
export function showNoticeDialog(message: string): Promise<boolean> {
  return askUser({ message, confirmText: '知道了', barrierDismissible: false })
}

/** A notice that can be closed at its corner and offers one or two ways to go on. */
export function showCustomNoticeDialog(options: AppDialogOptions): Overlay {
  return showAppDialog({ buttonMode: 1, showClose: true, ...options })
}
