import { X } from 'lucide-react'
import type { CSSProperties, ReactNode } from 'react'
import { DialogButtonRow } from '../controls/DialogButtonRow'
import { layerStack } from '../layers/LayerStack'
import { phrases } from '../phrases'
import styles from './appDialog.module.css'
import { type Overlay, showModalDialog } from './overlay'

export interface AppDialogOptions {
  title?: string
  titleStyle?: CSSProperties
  subMessage?: string
  message?: string
  note?: string
  /** Takes the place of the three texts. */
  content?: ReactNode
  /** 0: no buttons; 1: confirm alone; 2: cancel and confirm. */
  buttonMode?: 0 | 1 | 2
  confirmText?: string
  cancelText?: string
  /** With a callback the dialog stays open until the callback closes it, unless `closeBeforeConfirm` is set. */
  onConfirm?: (dialog: Overlay) => void
  onCancel?: (dialog: Overlay) => void
  closeBeforeConfirm?: boolean
  buttonWidth?: string
  singleButtonWidth?: string
  allowBack?: boolean
  barrierDismissible?: boolean
  width?: string
  /** There's a lot to read: where the screen lies across, the dialog takes its width. */
  wide?: boolean
  footer?: ReactNode
  showClose?: boolean
}

/** The app's one style of dialog. */
export function showAppDialog(options: AppDialogOptions): Overlay {
  const look = layerStack.topPage?.dialogLook
  return showModalDialog((dialog) => <AppDialog dialog={dialog} look={look} {...options} />, {
    allowBack: options.allowBack,
    barrierDismissible: options.barrierDismissible,
    barrierColor: 'rgb(17 17 17 / 50%)',
  })
}

/** Asks a question with two buttons. Closing the dialog in any other way means no. */
export async function askUser(options: Omit<AppDialogOptions, 'onConfirm' | 'onCancel' | 'buttonMode'>) {
  let agreed = false
  const dialog = showAppDialog({
    ...options,
    buttonMode: 2,
    onConfirm: (open) => {
      agreed = true
      open.close()
    },
  })
  await dialog.closed
  return agreed
}

function AppDialog({ dialog, look = '', ...options }: AppDialogOptions & { dialog: Overlay; look?: string }) {
  const { buttonMode = 0, onConfirm, onCancel } = options
  const confirm = () => {
    if (!onConfirm || options.closeBeforeConfirm) dialog.close()
    onConfirm?.(dialog)
  }
  return (
    <div
      className={`${styles.box} ${look}`}
      role="dialog"
      aria-modal
      aria-label={options.title ?? options.message}
      data-wide={options.wide}
      style={{ width: options.width }}
    >
      {options.showClose && (
        <button type="button" className={styles.close} aria-label="关闭" onClick={() => dialog.close()}>
          <X size="0.32rem" />
        </button>
      )}
      {options.title !== undefined && (
        <h2 className={styles.title} style={options.titleStyle}>
          {phrases(options.title)}
        </h2>
      )}
      {options.content ?? <DialogTexts {...options} />}
      {buttonMode !== 0 && (
        <div className={styles.buttons}>
          <DialogButtonRow
            count={buttonMode}
            confirmText={options.confirmText}
            cancelText={options.cancelText}
            buttonWidth={options.buttonWidth}
            singleButtonWidth={options.singleButtonWidth}
            onConfirm={confirm}
            onCancel={() => (onCancel ? onCancel(dialog) : dialog.close())}
          />
        </div>
      )}
      {options.footer && <div className={styles.footer}>{options.footer}</div>}
    </div>
  )
}

function DialogTexts({ subMessage, message = '', note }: AppDialogOptions) {
  return (
    <div className={styles.texts}>
      {subMessage?.trim() && <p className={styles.subMessage}>{phrases(subMessage)}</p>}
      <p>{phrases(message)}</p>
      {note !== undefined && <p className={styles.note}>{phrases(note)}</p>}
    </div>
  )
}
