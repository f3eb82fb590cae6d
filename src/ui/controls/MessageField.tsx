import type { ComponentProps } from 'react'
import styles from './MessageField.module.css'

interface MessageFieldProps extends ComponentProps<'textarea'> {
  /** Also what the keyboard's own button does. */
  onSend: () => void
}

/** Grows with what is typed, up to five lines. */
export function MessageField({ onSend, className = '', ...field }: MessageFieldProps) {
  return (
    <textarea
      rows={1}
      className={`${styles.field} ${className}`}
      enterKeyHint="send"
      onKeyDown={(event) => {
        if (event.key !== 'Enter' || event.nativeEvent.isComposing) return
        event.preventDefault()
        onSend()
      }}
      {...field}
    />
  )
}
