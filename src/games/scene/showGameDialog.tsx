import { X } from 'lucide-react'
import type { ReactNode } from 'react'
import { type Overlay, showModalDialog } from '../../ui/overlays/overlay'
import { phrases } from '../../ui/phrases'
import styles from './showGameDialog.module.css'

interface GameDialogOptions {
  title: string
  content?: ReactNode
  /** The last one is the main one, unless it says otherwise. Each closes the dialog first. */
  buttons?: readonly GameDialogButton[]
  /** Has room for a table. */
  isWide?: boolean
  showClose?: boolean
  /** What its ✕ does once the dialog is closed. */
  onClose?: () => void
  allowBack?: boolean
  barrierDismissible?: boolean
}

interface GameDialogButton {
  text: string
  onClick?: () => void
  look?: 'main' | 'plain' | 'text'
  /** It looks so, and a tap leaves the dialog open: `onClick` says why. */
  disabled?: boolean
}

/** A dialog of wood and light, as all signs in the games' world. */
export function showGameDialog(options: GameDialogOptions): Overlay {
  const { allowBack, barrierDismissible } = options
  return showModalDialog((dialog) => <GameDialog dialog={dialog} {...options} />, {
    allowBack,
    barrierDismissible,
    barrierColor: 'rgb(20 40 60 / 45%)',
  })
}

function GameDialog({
  dialog,
  title,
  content,
  buttons = [],
  onClose,
  showClose = Boolean(onClose),
  isWide,
}: GameDialogOptions & { dialog: Overlay }) {
  return (
    <div className={styles.dialog} data-wide={isWide} role="dialog" aria-modal aria-label={title}>
      {showClose && (
        <button
          type="button"
          className={styles.close}
          aria-label="关闭"
          onClick={() => {
            dialog.close()
            onClose?.()
          }}
        >
          <X size={22} />
        </button>
      )}
      <h2 className={styles.title}>{phrases(title)}</h2>
      {content}
      {buttons.length > 0 && (
        <div className={styles.buttons}>
          {buttons.map(
            ({ text, onClick, look = text === buttons.at(-1)!.text ? 'main' : 'plain', disabled }) => (
              <button
                key={text}
                type="button"
                className={styles.button}
                data-look={look}
                aria-disabled={disabled}
                onClick={() => {
                  if (!disabled) dialog.close()
                  onClick?.()
                }}
              >
                {phrases(text)}
              </button>
            ),
          )}
        </div>
      )}
    </div>
  )
}
