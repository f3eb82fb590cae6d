import { type AppDialogOptions, showAppDialog } from '../ui/overlays/appDialog'
import { afterMeasuring } from './navigator'

/**
 * Tells what nobody must miss, on whatever page they are. Only the button takes it away: where a link, the end of a session or
 * a page that closes has done so, it comes up again.
 */
export async function untilRead(options: AppDialogOptions) {
  let isRead = false
  while (!isRead) {
    await new Promise<void>(afterMeasuring)
    await showAppDialog({
      ...options,
      buttonMode: 1,
      allowBack: false,
      barrierDismissible: false,
      onConfirm: (dialog) => {
        isRead = true
        dialog.close()
      },
    }).closed
  }
}
