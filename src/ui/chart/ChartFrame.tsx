import type { ReactNode } from 'react'
import { breakable } from '../breakable'
import styles from './ChartFrame.module.css'

/** A text at its place along an axis, in percent from the left or from the bottom. */
interface Tick {
  readonly at: number
  readonly text: string
}

interface ChartFrameProps {
  /** What the chart shows, for those who can't see it. */
  label: string
  /** Each stands beside its line across the chart. */
  levels: readonly Tick[]
  /** They stand below. */
  names: readonly Tick[]
  /** What is drawn into the SVG above the lines. Percentages fill it. */
  children: ReactNode
}

/** Where a date such as "12/24" or a time such as "12’30’’" may go on in the next line. */
const BETWEEN_NUMBERS = /(?<=\/|’(?=\d))/

/** What all charts of a few values share: lines with their numbers beside them, and names below. */
export function ChartFrame({ label, levels, names, children }: ChartFrameProps) {
  // A name may be as wide as the way to the next one.
  const width = `${Math.min(100, ...names.slice(1).map(({ at }, before) => at - names[before]!.at))}%`
  return (
    <div className={styles.chart} role="img" aria-label={label}>
      <div className={styles.levels}>
        {levels.map(({ at, text }) => (
          <span key={at} style={{ bottom: `${at}%` }}>
            {text}
          </span>
        ))}
        {/* Makes the column as wide as its widest number. */}
        {levels.map(({ at, text }) => (
          <i key={at}>{text}</i>
        ))}
      </div>
      <svg className={styles.plot} aria-hidden>
        {levels.map(({ at }) => (
          <line key={at} className={styles.line} x2="100%" y1={`${100 - at}%`} y2={`${100 - at}%`} />
        ))}
        {children}
      </svg>
      <div className={styles.names}>
        {names.map(({ at, text }) => (
          <span key={at} style={{ left: `${at}%`, width }}>
            {breakable(text, BETWEEN_NUMBERS)}
          </span>
        ))}
        {/* Makes the row as high as its highest name. */}
        {names.map(({ at, text }) => (
          <i key={at} style={{ width }}>
            {breakable(text, BETWEEN_NUMBERS)}
          </i>
        ))}
      </div>
    </div>
  )
}
