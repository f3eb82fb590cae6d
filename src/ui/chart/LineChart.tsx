import { type PointerEvent, useId, useState } from 'react'
import { ChartFrame } from './ChartFrame'
import styles from './LineChart.module.css'
import { plain } from './risingAxis'

export interface LinePoint {
  readonly x: number
  readonly y: number
  /** Off where nothing was measured. */
  readonly dot?: boolean
}

export interface LineAxis {
  readonly from: number
  readonly to: number
  readonly ticks: readonly { readonly at: number; readonly text: string }[]
}

interface LineChartProps {
  readonly points: readonly LinePoint[]
  readonly x: LineAxis
  readonly y: LineAxis
  /** A line across the chart to compare with; its label keeps away from the points. */
  readonly reference?: { readonly at: number; readonly label: string }
  /** Values to aim at, shaded behind the line. */
  readonly band?: { readonly from: number; readonly to: number }
  /** What it shows, for those who can't see it. */
  readonly label: string
  /** When a point was measured: screen readers tell it before its value. */
  readonly timeText: (x: number) => string
  /** How a value is told: when its point is touched, and to screen readers. */
  readonly valueText?: (y: number) => string
}

/**
 * A few values over time. A touch tells the value of the nearest point. Above the end of the axis the line leaves the
 * chart.
 */
export function LineChart({
  points,
  x,
  y,
  reference,
  band,
  label,
  timeText,
  valueText = plain,
}: LineChartProps) {
  const [touched, setTouched] = useState<LinePoint>()
  const gradient = useId()
  const left = (value: number) => share(value, x)
  const top = (value: number) => 100 - share(value, y)
  const line = points.map((point) => `${left(point.x)} ${top(point.y)}`).join('L')
  const measured = points.filter(({ dot }) => dot !== false)
  const radius = measured.length > 31 ? 2 : 4
  const shown = touched && points.includes(touched) ? touched : undefined

  const touch = ({ currentTarget, clientX }: PointerEvent<SVGElement>) => {
    const box = currentTarget.getBoundingClientRect()
    const at = x.from + ((clientX - box.left) / box.width) * (x.to - x.from)
    setTouched(nearest(points, at))
  }
  const told = measured.map((point) => `${timeText(point.x)} ${valueText(point.y)}`)
  return (
    <ChartFrame
      label={[label, reference?.label, ...told].filter(Boolean).join(', ')}
      levels={y.ticks.map(({ at, text }) => ({ at: share(at, y), text }))}
      names={x.ticks.map(({ at, text }) => ({ at: left(at), text }))}
    >
      {band && (
        <rect
          className={styles.band}
          width="100%"
          y={`${top(band.to)}%`}
          height={`${top(band.from) - top(band.to)}%`}
        />
      )}
      {reference && (
        <line
          className={styles.reference}
          x2="100%"
          y1={`${top(reference.at)}%`}
          y2={`${top(reference.at)}%`}
        />
      )}
      <svg viewBox="0 0 100 100" preserveAspectRatio="none" className={styles.line} aria-hidden>
        <linearGradient id={gradient} gradientUnits="userSpaceOnUse" x2="100">
          <stop stopColor="var(--line-colour, var(--gradient-blue))" />
          <stop offset="1" stopColor="var(--title-blue)" />
        </linearGradient>
        <path
          d={`M${left(points[0]?.x ?? x.from)} 100L${line}L${left(points.at(-1)?.x ?? x.from)} 100Z`}
          fill={`url(#${gradient})`}
          opacity={0.3}
        />
        <path d={`M${line}`} stroke={`url(#${gradient})`} />
      </svg>
      {measured
        .filter(({ y }) => top(y) > -1 && top(y) < 101)
        .map((point, at) => (
          <circle
            key={at}
            className={styles.dot}
            cx={`${left(point.x)}%`}
            cy={`${top(point.y)}%`}
            r={point === shown ? 6 : radius}
          />
        ))}
      {reference && (
        <text
          className={styles.referenceLabel}
          {...(isNearerAtEnd(points, reference.at)
            ? { x: 0, textAnchor: 'start' }
            : { x: '100%', textAnchor: 'end' })}
          y={`${top(reference.at)}%`}
          dy={isMostlyAbove(points, reference.at) ? '1.3em' : '-0.5em'}
        >
          {reference.label}
        </text>
      )}
      {shown && (
        <text className={styles.value} x={`${left(shown.x)}%`} y={`${Math.max(0, top(shown.y))}%`} dy="-12">
          {valueText(shown.y)}
        </text>
      )}
      <rect
        className={styles.touched}
        width="100%"
        height="100%"
        onPointerDown={touch}
        onPointerMove={touch}
        // Whoever follows the line with a finger doesn't swipe the tab that it's on.
        onTouchStart={(event) => event.stopPropagation()}
      />
    </ChartFrame>
  )
}

const share = (value: number, { from, to }: LineAxis) => (100 * (value - from)) / (to - from)

function nearest(points: readonly LinePoint[], x: number): LinePoint | undefined {
  return points.toSorted((a, b) => Math.abs(a.x - x) - Math.abs(b.x - x))[0]
}

function isNearerAtEnd(points: readonly LinePoint[], level: number): boolean {
  const [first = 0, last = 0] = [points[0], points.at(-1)].map((point) => Math.abs((point?.y ?? 0) - level))
  return last < first
}

const isMostlyAbove = (points: readonly LinePoint[], level: number) =>
  2 * points.filter(({ y }) => y > level).length > points.length
