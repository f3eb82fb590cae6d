import { asObject } from '../../api'
import { Field, looseInteger, looseNumber, type RecordOf, record, textForm } from '../../api/read'
import { dateOf } from '../../platform/dates'
import { type LineAxis, type LinePoint, ticks } from '../../ui/chart'

/** A day or a week of the range. */
const TrendRow = record({
  /** Its place among the rows, from 0. */
  week: looseInteger,
  start_time: textForm.or(''),
  total_count: looseNumber.or(0),
  /** The mean of the indicator. */
  avg: looseNumber.or(0),
  /** On how many days something was done. */
  day: looseInteger.or(0),
})
type TrendRow = RecordOf<typeof TrendRow> & { week: number }

/** In the order of their places; one that names none has the place at which it came. */
const placedRows = new Field<TrendRow[]>((value) => {
  if (!Array.isArray(value)) return undefined
  const rows = value.filter(asObject).map(TrendRow.fromJson)
  return rows.map((row, at) => ({ ...row, week: row.week ?? at })).sort((a, b) => a.week - b.week)
})

export const TrendReply = record({
  rows: placedRows.from('data').or([]),
  total_counts: looseInteger.or(0),
  /** What a healthy person would reach. */
  expect: textForm.or(''),
})
export type TrendReply = RecordOf<typeof TrendReply>

/** Trainings that are counted, instead of a figure that is measured. */
export const COUNTED_TRAININGS = '3,4'

/** What a range sums up to, and what its chart shows. Nothing was measured where there is a 0. */
export function trendFigures(rows: readonly TrendRow[], totalCounts: number, trainModel: string) {
  const figure = trainModel === COUNTED_TRAININGS ? 'total_count' : 'avg'
  return {
    totalBreaths: rows.length ? totalCounts : 0,
    totalDays: rows.reduce((days, { total_count, day }) => days + (total_count ? day : 0), 0),
    points: rows.filter((row) => row[figure]).map((row): LinePoint => ({ x: row.week, y: row[figure] })),
  }
}

/** The day on which a row begins. Four weeks go without: they are told apart by their place. */
export function trendTickLabel(value: number, rows: readonly TrendRow[]): string {
  if (rows.length === 4) return ''
  return dateOf(rows[Math.trunc(value)]?.start_time ?? '')
}

const MOST_LABELS = 4

/** Reaches over all rows, wherever their places begin; as many as there is room for carry their day. */
export function timeAxis(rows: readonly TrendRow[]): LineAxis {
  const places = rows.map(({ week }) => week)
  const first = Math.min(...places)
  const last = Math.max(...places)
  const step = Math.ceil((last - first + 1) / MOST_LABELS)
  return {
    from: first - 0.5,
    to: last + 0.5,
    ticks: ticks(first, last, step).map((at) => ({ at, text: trendTickLabel(places.indexOf(at), rows) })),
  }
}
