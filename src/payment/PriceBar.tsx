import type { ReactNode } from 'react'
import { AppButton } from '../ui/controls/buttons'
import styles from './PriceBar.module.css'

interface PriceBarProps {
  button: string
  onClick: () => void
  /** The price, and what it's for. */
  children?: ReactNode
}

/** Stands below a page that sells something: the price, and the button beside it. */
export function PriceBar({ button, onClick, children }: PriceBarProps) {
  return (
    <div className={styles.bar}>
      {children && <p>{children}</p>}
      <AppButton onClick={onClick}>{button}</AppButton>
    </div>
  )
}
