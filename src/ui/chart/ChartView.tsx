import { useEffect, useRef } from 'react'
import type { Chart } from './Chart'
import styles from './ChartView.module.css'

interface Props {
  readonly chart: Chart
  /** What the chart shows, for those who can't see it. */
  readonly label: string
  /** Gives the chart its size; without one it fills its positioned box. */
  readonly className?: string
}

export function ChartView({ chart, label, className = styles.fill }: Props) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useEffect(() => chart.mount(canvas.current!), [chart])
  return <canvas ref={canvas} role="img" aria-label={label} className={`${styles.chart} ${className}`} />
}
