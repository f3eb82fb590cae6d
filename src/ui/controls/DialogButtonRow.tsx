import { phrases } from '../phrases'
import styles from './DialogButtonRow.module.css'

interface DialogButtonRowProps {
  /** 1 shows the confirm button alone, 2 puts cancel beside it. */
  count: 1 | 2
  onConfirm: () => void
  onCancel?: () => void
  confirmText?: string
  cancelText?: string
  /** Lengths as style sheets write them. */
  buttonWidth?: string
  singleButtonWidth?: string
}

export function DialogButtonRow(props: DialogButtonRowProps) {
  const { count, buttonWidth, singleButtonWidth } = props
  return (
    <div className={styles.row}>
      {count === 2 && (
        <button
          type="button"
          className={styles.cancel}
          style={{ minWidth: buttonWidth }}
          onClick={props.onCancel}
        >
          {phrases(props.cancelText ?? '取消')}
        </button>
      )}
      <button
        type="button"
        className={styles.confirm}
        style={{ minWidth: count === 1 ? (singleButtonWidth ?? buttonWidth) : buttonWidth }}
        onClick={props.onConfirm}
      >
        {phrases(props.confirmText ?? '确定')}
      </button>
    </div>
  )
}
