import { type ReactNode, useEffect, useRef } from 'react'
import { useModel } from '../../../ui/useModel'
import styles from './CommentBar.module.css'
import type { CommentsModel } from './CommentsModel'
import { type CommentPlace, commentPlace } from './places'

interface CommentBarProps {
  model: CommentsModel
  place: CommentPlace
  /** Buttons that stand in the place of "发送" until the user writes. */
  children?: ReactNode
}

/** Takes what the user says about an item or to somebody else: the footer of the item's page. */
export function CommentBar({ model, place, children }: CommentBarProps) {
  const { text } = useModel(model)
  const { hint } = commentPlace(place)
  const field = useRef<HTMLInputElement>(null)
  useEffect(() => model.asksForText.subscribe(() => field.current?.focus()), [model])
  return (
    <form
      className={styles.bar}
      onSubmit={(event) => {
        event.preventDefault()
        model.send()
      }}
    >
      <input
        ref={field}
        placeholder={hint}
        aria-label={hint}
        enterKeyHint="send"
        autoComplete="off"
        value={text}
        onChange={({ target }) => model.setText(target.value)}
      />
      {children && <div className={styles.actions}>{children}</div>}
      {/* A touch would take the focus from the field, and with it the button would go before it is tapped. */}
      <button type="submit" className={styles.send} onMouseDown={(event) => event.preventDefault()}>
        发送
      </button>
    </form>
  )
}
