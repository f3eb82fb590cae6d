import { bodyOf, predictedMip } from '../../../src/measure/breath'
import { dateOf, localDate } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { lastDays } from '../../days'
import { text, wholeNumber } from '../../fields'
import { type BreathReport, figure, personOf, reportsOf } from '../../health/reports'
import { ok } from '../../reply'

/** How many rows a range has, and how many days each, by its "date_type": a week, a month, a quarter. */
const ranges: Record<number, readonly [rows: number, days: number]> = { 5: [7, 1], 1: [5, 7], 2: [13, 7] }

/** How a person's breathing developed. */
export function trendRoutes(api: Api): void {
  api.get('breath/record/texttrend', ({ data }) => {
    const person = personOf(api.state, data.jzrid)
    const models = text(data.train_model).split(',').map(Number)
    const reports = reportsOf(api.state, person).filter(({ model }) => models.includes(model))

    const [count, length] = ranges[wholeNumber(data.date_type)] ?? ranges[5]
    const days = lastDays(count * length).map(localDate)
    const rows = Array.from({ length: count }, (_, week) => {
      const from = days[week * length]
      const to = days[week * length + length - 1]
      const inside = reports.filter(({ time }) => dateOf(time) >= from && dateOf(time) <= to)
      return { week, start_time: `${from} 00:00:00`, ...summary(inside) }
    })
    const measured = bodyOf(person)
    return ok({
      data: rows,
      total_counts: rows.reduce((sum, { total_count }) => sum + total_count, 0),
      expect: measured ? predictedMip(measured).toFixed(0) : '',
    })
  })
}

/** Breaths, the days on which they were taken, and the mean of the highest pressures. */
function summary(reports: BreathReport[]) {
  const total = (key: string) => reports.reduce((sum, report) => sum + figure(report, key), 0)
  return {
    total_count: total('breathe_count'),
    avg: reports.length ? Math.round((10 * total('PkSIn')) / reports.length) / 10 : 0,
    day: new Set(reports.map(({ time }) => dateOf(time))).size,
  }
}
