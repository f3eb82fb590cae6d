import type { ReactNode } from 'react'
import styles from './LiquidGauge.module.css'

interface Props {
  /** From 0, empty, to 1. */
  readonly level: number
  /** What stands in it, in white. */
  readonly children: ReactNode
}

/** A round glass that fills up from the bottom. */
export function LiquidGauge({ level, children }: Props) {
  const missing = 1 - Math.min(1, Math.max(0, level))
  return (
    <div className={styles.glass}>
      <div className={styles.liquid} style={{ transform: `translateY(${100 * missing}%)` }}>
        <svg viewBox="0 0 80 4" preserveAspectRatio="none" className={styles.surface} aria-hidden>
          <path d="M0 4V2q10-4 20 0t20 0 20 0 20 0V4z" />
        </svg>
      </div>
      <div className={styles.content}>{children}</div>
    </div>
  )
}
