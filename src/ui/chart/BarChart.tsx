import styles from './BarChart.module.css'
import { ChartFrame } from './ChartFrame'
import { ticks } from './geometry'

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
  const values = bars.map(({ value }) => value)
  const highest = Math.max(0, ...values) || 1
  // Between whole numbers there are no steps.
  const step = Math.max(roundStep(highest / 4), values.every(Number.isInteger) ? 1 : 0)
  const top = step * Math.ceil(highest / step - 1e-6)
  const scale = ticks(0, top, step)
  const slot = 100 / bars.length
  const width = Math.min(25, slot / 2)
  return (
    <ChartFrame
      label={[label, ...bars.map((bar) => `${bar.label} ${plain(bar.value)}`)].join(', ')}
      levels={scale.map((value) => ({ at: (100 * value) / top, text: plain(value) }))}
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

/** The next step up among 1, 2, 5, 10, 20, 50 … */
export function roundStep(step: number): number {
  const power = 10 ** Math.floor(Math.log10(step))
  return power * ([1, 2, 5].find((factor) => factor * power >= step * (1 - 1e-6)) ?? 10)
}

/** Without what adding up steps leaves behind. */
const plain = (value: number) => String(Number(value.toPrecision(6)))
