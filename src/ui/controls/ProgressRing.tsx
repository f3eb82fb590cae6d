import type { ReactNode } from 'react'
import styles from './ProgressRing.module.css'

interface ProgressRingProps {
  percent?: number
  /** Instead of a percentage: how long the full ring takes to run out, from when it's first shown. */
  seconds?: number
  /** Sets the variables that its styles name. */
  className?: string
  /** What stands in it. */
  children: ReactNode
}

/** How far something has got, or how much time is left. */
export function ProgressRing({ percent = 0, seconds, className = '', children }: ProgressRingProps) {
  const style = seconds
    ? { animationDuration: `${seconds}s` }
    : { strokeDashoffset: 1 - Math.min(100, percent) / 100 }
  return (
    <span className={`${styles.ring} ${className}`}>
      <svg aria-hidden>
        <circle />
        <circle pathLength="1" className={styles.filled} data-empties={!!seconds} style={style} />
      </svg>
      <span>{children}</span>
    </span>
  )
}
