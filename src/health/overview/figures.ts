import type { LineAxis, LinePoint } from '../../ui/chart'
import type { TrendIndicator } from './records'

const HOUR = 3600
const DAY = 24 * HOUR

/** A day begins at midnight; its value stands a little later, in the middle of its date. */
const WITHIN_DAY = 8 * HOUR

/** More dates than this don't fit below a chart. */
const MOST_DATES = 7

interface DurationPart {
  readonly value: number
  readonly unit: string
  readonly isTotal: boolean
}

/** Totals are told in whole hours, everything else in minutes and seconds. */
export function splitDuration(seconds: number | undefined, isTotal: boolean): DurationPart[] {
  if (seconds === undefined) return []
  if (isTotal) return [{ value: Math.trunc(seconds / HOUR), unit: '小时', isTotal }]
  if (seconds < 60) return [{ value: seconds, unit: '秒', isTotal }]
  const minutes = { value: Math.trunc(seconds / 60), unit: '分钟', isTotal }
  const rest = seconds % 60
  return rest ? [minutes, { value: rest, unit: '秒', isTotal }] : [minutes]
}

/** How much has changed: in percent, or as it is where there was nothing before. */
export function comparisonText(current: number, previous: number, label: string, unit: string): string {
  if (current === previous) return `较${label}持平`
  const difference = Math.abs(current - previous)
  const percent = Math.trunc((difference * 100) / Math.abs(previous))
  const amount = previous === 0 ? `${difference}${unit}` : `${percent || '小于1'}%`
  return `较${label}${current > previous ? '提升' : '下降'}${amount}`
}

export type ScoreGrade = 'great' | 'fine' | 'not_good' | 'bad'

/** Of a score from 0 to 10; anything beyond isn't one and counts as bad. */
export function scoreGrade(score: number): ScoreGrade {
  if (score > 10) return 'bad'
  if (score >= 7.5) return 'great'
  if (score >= 5) return 'fine'
  return score >= 2.4 ? 'not_good' : 'bad'
}

/** The local date of a time in seconds, as "3/5". */
export function formatMonthDay(seconds: number): string {
  const date = new Date(seconds * 1000)
  return `${date.getMonth() + 1}/${date.getDate()}`
}

/** What the axes of an indicator's chart reach, and how far their marks are apart. Times are seconds. */
export function computeIndicatorChartRange({ ceiling, line_data: points = [] }: TrendIndicator) {
  const times = points.map((point) => point.date_ts ?? 0)
  const maxY = ceiling || 10
  const minY = Math.min(...points.map((point) => point.value ?? 0))
  return {
    minX: Math.min(...times),
    maxX: Math.max(0, ...times) + DAY / 2,
    minY,
    maxY,
    intervalX: DAY * (points.length <= 7 ? 1 : points.length <= 31 ? 5 : 10),
    intervalY: (maxY - minY) / 5,
  }
}

interface IndicatorChart {
  readonly points: readonly LinePoint[]
  readonly x: LineAxis
  readonly y: LineAxis
}

/** An indicator over time; nothing where it has no values. */
export function indicatorChart(indicator: TrendIndicator): IndicatorChart | undefined {
  // One without a date would stand in 1970, and all others on top of each other.
  const dated = (indicator.line_data ?? []).filter((point) => point.date_ts)
  if (!dated.length) return undefined
  const points = dated.map(({ date_ts = 0, value = 0 }) => ({
    x: date_ts + WITHIN_DAY,
    y: value,
    dot: value !== 0,
  }))
  const range = computeIndicatorChartRange({ ...indicator, line_data: dated })
  return { points, x: dateAxis(range), y: valueAxis(range, points) }
}

type ChartRange = ReturnType<typeof computeIndicatorChartRange>

function dateAxis({ minX, maxX, intervalX }: ChartRange): LineAxis {
  const first = minX + WITHIN_DAY
  const step = intervalX * Math.ceil((maxX - first) / intervalX / MOST_DATES)
  const dates = Array.from({ length: Math.ceil((maxX - first) / step) }, (_, at) => first + at * step)
  return { from: minX, to: maxX, ticks: dates.map((at) => ({ at, text: formatMonthDay(at) })) }
}

function valueAxis({ minY, maxY, intervalY }: ChartRange, points: readonly LinePoint[]): LineAxis {
  // A ceiling that no value lies below says nothing: then the chart rises from 0 to the highest one.
  const [from, to] = intervalY > 0 ? [minY, maxY] : [0, Math.max(...points.map(({ y }) => y))]
  const levels = [0, 1, 2, 3, 4, 5].map((step) => from + (step * (to - from)) / 5)
  const texts = levels.map((level) => String(Math.trunc(level) && Math.round(level)))
  return {
    from,
    to,
    // Of close values the same number would stand twice.
    ticks: levels.map((at, step) => ({ at, text: texts[step] === texts[step - 1] ? '' : texts[step]! })),
  }
}
