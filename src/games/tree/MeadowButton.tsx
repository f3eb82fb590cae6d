import type { ReactNode } from 'react'
import styles from './MoneyTreePage.module.css'

interface MeadowButtonProps {
  name: string
  isNew?: boolean
  isPressed?: boolean
  onClick: () => void
  children: ReactNode
}

/** A button at the edge of the meadow. */
export function MeadowButton({ name, isNew, isPressed, onClick, children }: MeadowButtonProps) {
  return (
    <button type="button" aria-pressed={isPressed} onClick={onClick}>
      {children}
      <span>{name}</span>
      {isNew && <i className={styles.dot} role="img" aria-label="有更新" />}
    </button>
  )
}
