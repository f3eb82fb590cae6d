import type { ReactNode } from 'react'
import { AppButton } from '../../ui/controls/buttons'
import styles from './purchase.module.css'

/** Stands below a service's description, with the price beside the button. */
export function BuyBar({ onBuy, children }: { onBuy: () => void; children?: ReactNode }) {
  return (
    <div className={styles.bar}>
      {children && <p>{children}</p>}
      <AppButton onClick={onBuy}>立即购买</AppButton>
    </div>
  )
}
