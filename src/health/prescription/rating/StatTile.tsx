import type { ReactNode } from 'react'
import styles from './StatTile.module.css'

/** A small card with one figure. Several of them stand side by side. */
export function StatTile({ label, value }: { label: string; value: ReactNode }) {
  return (
    <div className={styles.tile}>
      <span>{label}</span>
      <strong>{value}</strong>
    </div>
  )
}
