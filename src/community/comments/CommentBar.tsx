import { type ReactNode, useEffect, useRef } from 'react'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { MessageField } from '../../ui/controls/MessageField'
import { useModel } from '../../ui/useModel'
import styles from './CommentBar.module.css'
import type { CommentsModel } from './CommentsModel'

interface CommentBarProps {
  model: CommentsModel
  /** Buttons that stand in the place of "发送" until the user writes. */
  children?: ReactNode
}

/** Takes what the user says about an item or to somebody else: the footer of the item's page. */
export function CommentBar({ model, children }: CommentBarProps) {
  const { remindsOf, text, place } = useModel(model)
  const field = useRef<HTMLTextAreaElement>(null)
  useEffect(() => model.asksForText.subscribe(() => field.current?.focus()), [model])
  const send = () => {
    hideKeyboard()
    model.send()
  }
  return (
    <div className={styles.bar}>
      {remindsOf && <p className={styles.reminder}>回复 {remindsOf}</p>}
      <MessageField
        ref={field}
        className={styles.field}
        placeholder={place.hint}
        aria-label={place.hint}
        value={text}
        onChange={({ target }) => model.setText(target.value)}
        onSend={send}
      />
      {children && <div className={styles.actions}>{children}</div>}
      <button
        type="button"
        className={styles.send}
        // A touch would take the focus from the field, and with it the button would go before it is tapped.
        onMouseDown={(event) => event.preventDefault()}
        onClick={send}
      >
        发送
      </button>
    </div>
  )
}
