import styles from './BarChart.module.css'
import { ChartFrame } from './ChartFrame'
import { plain, risingAxis } from './risingAxis'

export interface ChartBar {
  readonly label: string
  readonly value: number
  readonly colour: string
}

interface Props {
  readonly bars: readonly ChartBar[]
  /** What they show, for those who can't see it. */
  readonly label: string
  /** Lets each bar carry its value. */
  readonly showValues?: boolean
}

/** Bars side by side that rise from zero, with round numbers beside and names below them. */
export function BarChart({ bars, label, showValues }: Props) {
  const { to: top, ticks } = risingAxis(bars.map(({ value }) => value))
  const slot = 100 / bars.length
  const width = Math.min(25, slot / 2)
  return (
    <ChartFrame
      label={[label, ...bars.map((bar) => `${bar.label} ${plain(bar.value)}`)].join(', ')}
      levels={ticks.map(({ at, text }) => ({ at: (100 * at) / top, text }))}
      names={bars.map((bar, at) => ({ at: (at + 0.5) * slot, text: bar.label }))}
    >
      {bars.map(({ value, colour }, at) => (
        <rect
          key={at}
          className={styles.bar}
          x={`${(at + 0.5) * slot - width / 2}%`}
          width={`${width}%`}
          height="100%"
          fill={colour}
          style={{ transform: `scaleY(${value / top})` }}
        />
      ))}
      {showValues &&
        bars.map(({ value }, at) => (
          <text
            key={at}
            className={styles.value}
            x={`${(at + 0.5) * slot}%`}
            y={`${100 - (100 * value) / top}%`}
            dy="-5"
          >
            {plain(value)}
          </text>
        ))}
    </ChartFrame>
  )
}
