import type { ReactNode } from 'react'
import styles from './CountdownRing.module.css'

interface Props {
  /** How long it takes to run out, from when it's first shown. */
  readonly seconds: number
  /** What stands in it. */
  readonly children: ReactNode
}

/** A ring that shrinks with the time that is left. */
export function CountdownRing({ seconds, children }: Props) {
  return (
    <div className={styles.ring}>
      <svg viewBox="0 0 328 328" aria-hidden>
        <circle cx="164" cy="164" r="159" />
        <circle
          cx="164"
          cy="164"
          r="159"
          pathLength="1"
          className={styles.left}
          style={{ animationDuration: `${seconds}s` }}
        />
      </svg>
      <div className={styles.content}>{children}</div>
    </div>
  )
}
