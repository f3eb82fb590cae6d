import styles from './BarChart.module.css'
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
}

/** Bars side by side that rise from zero, with round numbers beside and names below them. */
export function BarChart({ bars, label }: Props) {
  const highest = Math.max(0, ...bars.map(({ value }) => value)) || 1
  const step = roundStep(highest / 4)
  const top = step * Math.ceil(highest / step - 1e-6)
  const scale = ticks(0, top, step)
  const slot = 100 / bars.length
  const width = Math.min(25, slot / 2)
  return (
    <div
      className={styles.chart}
      role="img"
      aria-label={[label, ...bars.map((bar) => `${bar.label} ${plain(bar.value)}`)].join(', ')}
    >
      <div className={styles.scale}>
        {scale.map((value) => (
          <span key={value}>{plain(value)}</span>
        ))}
      </div>
      <svg className={styles.plot} aria-hidden>
        {scale.map((value) => (
          <line
            key={value}
            x2="100%"
            y1={`${100 - (100 * value) / top}%`}
            y2={`${100 - (100 * value) / top}%`}
          />
        ))}
        {bars.map(({ value, colour }, at) => (
          <rect
            key={at}
            x={`${(at + 0.5) * slot - width / 2}%`}
            width={`${width}%`}
            height="100%"
            fill={colour}
            style={{ transform: `scaleY(${value / top})` }}
          />
        ))}
      </svg>
      <div className={styles.names}>
        {bars.map((bar, at) => (
          <span key={at}>{bar.label}</span>
        ))}
      </div>
    </div>
  )
}

/** The next step up among 1, 2, 5, 10, 20, 50 … */
export function roundStep(step: number): number {
  const power = 10 ** Math.floor(Math.log10(step))
  return power * ([1, 2, 5].find((factor) => factor * power >= step * (1 - 1e-6)) ?? 10)
}

/** Without what adding up steps leaves behind. */
const plain = (value: number) => String(Number(value.toPrecision(6)))
