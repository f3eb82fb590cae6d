import { type HeartRateSummary, isMeasured } from '../../../measure/vitals'
import { type LineAxis, LineChart } from '../../../ui/chart'
import { minuteSecondText } from '../exerciseFigures'
import styles from './HeartRateChart.module.css'

interface HeartRateChartProps {
  /** One a second. */
  readonly samples: HeartRateSummary['oxygen_heartbeat']
  /** What the patient aims at. */
  readonly lower: number
  readonly upper: number
}

/** How the heart beat during an exercise. */
export function HeartRateChart({ samples, lower, upper }: HeartRateChartProps) {
  // A finger that moves gives 0 at times.
  const points = samples.flatMap(([oxygen, rate], second) =>
    rate > 0 && isMeasured({ oxygen, rate }) ? { x: second, y: rate, dot: false } : [],
  )
  if (points.length === 0) return null
  const highest = Math.max(upper + 10, ...points.map(({ y }) => y))
  return (
    <section className={styles.card}>
      <h2>心率（bpm）</h2>
      <LineChart
        label="心率（bpm）"
        points={points}
        x={axis(samples.length, minuteSecondText)}
        y={axis(highest, (rate) => rate.toFixed(0))}
        band={{ from: lower, to: upper }}
        timeText={minuteSecondText}
      />
    </section>
  )
}

/** In five steps. */
function axis(to: number, text: (value: number) => string): LineAxis {
  const ticks = Array.from({ length: 6 }, (_, at) => (at * to) / 5)
  return { from: 0, to, ticks: ticks.map((at) => ({ at, text: text(at) })) }
}
