import { TrainModel } from '../../../src/measure/breath'
import { dateOf } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { type Fields, text, wholeNumber } from '../../fields'
import { storedRecord, testRecord } from '../../health/reportRecords'
import { type BreathReport, isTest, personOf, reportsOf, sessionsOf, testsOf } from '../../health/reports'
import { ok, paged } from '../../reply'

/** A day's first reports come with the lists; its "num" tells how many there are. */
const REPORTS_A_DAY = 5

/** What a person measured, day by day. */
export function reportListRoutes(api: Api): void {
  /** The reports of the day or month that is asked for, or all. */
  const reportsAsked = ({ jzrid, date }: Fields) =>
    reportsOf(api.state, personOf(api.state, jzrid)).filter(({ time }) => time.startsWith(text(date)))

  function recordsAsked(data: Fields): Fields[] {
    const reports = reportsAsked(data)
    if (wholeNumber(data.type) === 1) return testsOf(reports).map(testRecord)
    return reports.filter(({ model }) => model === wholeNumber(data.train_model)).map(storedRecord)
  }

  api.get('breath/newreportlist', ({ data }) => {
    const days = byDay(recordsAsked(data))
    return paged(
      days.map((day) => ({ ...day, data: day.data.slice(0, REPORTS_A_DAY) })),
      data,
    )
  })
  api.get('breath/newreportday', ({ data }) => ok(byDay(recordsAsked(data))))

  api.get('breath/report/statistical/date', ({ data }) => {
    const marked = reportsAsked(data).filter(isOfKind(wholeNumber(data.type), wholeNumber(data.train_model)))
    return ok([...new Set(marked.map(({ time }) => dateOf(time)))])
  })

  api.get('breath/report/date/list', ({ data }) => {
    const rows = sessionsOf(reportsAsked(data)).map(([{ id, model, time, body }]) => ({
      id,
      train_model: model,
      time,
      group_key: body.group_key,
    }))
    return paged(rows, data)
  })
}

/** The calendar asks for 1 tests, 2 trainings, 3 therapies or 0 everything, whatever model comes with the last two. */
const isOfKind =
  (type: number, trainModel: number) =>
  (report: BreathReport): boolean => {
    if (type === 1) return isTest(report)
    return type === 0 || report.model === (type === 3 ? TrainModel.vibration : trainModel)
  }

function byDay(records: Fields[]) {
  const days = new Map<string, Fields[]>()
  for (const record of records) {
    const day = dateOf(text(record.time))
    days.set(day, [...(days.get(day) ?? []), record])
  }
  return [...days].map(([date, data]) => ({ date, time: date, num: data.length, data }))
}
