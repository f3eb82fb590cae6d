import type { ReactNode } from 'react'
import styles from './MoneyTreePage.module.css'

interface WayProps {
  name: string
  isNew?: boolean
  isPressed?: boolean
  onClick: () => void
  children: ReactNode
}

/** A button at the edge of the meadow. */
export function Way({ name, isNew, isPressed, onClick, children }: WayProps) {
  return (
    <button type="button" aria-pressed={isPressed} onClick={onClick}>
      {children}
      <span>{name}</span>
      {isNew && <i className={styles.dot} role="img" aria-label="有更新" />}
    </button>
  )
}
