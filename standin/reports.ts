import { fromTransport } from '../src/measure/breath'
import { localTime } from '../src/platform/localTime'
import { type Fields, text, wholeNumber } from './fields'
import { sampleReports } from './sampleReports'
import type { Person, State } from './state'

export interface BreathReport {
  id: number
  personId: number
  model: number
  /** Such as "2026-03-09 08:05:00". */
  time: string
  /** As the app posted it, but the curves without their Base64. */
  body: Fields
  /** The whole text that was posted. */
  posted: string
}

/** A report whose answer got lost is sent again as it was: it counts once. */
export function keepReport(state: State, body: Fields): BreathReport {
  const posted = JSON.stringify(body)
  const earlier = state.reports.find((report) => report.posted === posted)
  if (earlier) return earlier
  const report = {
    id: state.nextId(),
    personId: wholeNumber(body.jzrid),
    model: wholeNumber(body.train_model),
    time: localTime(new Date(wholeNumber(body.time) * 1000)),
    body: { ...body, pointArray: fromTransport(text(body.pointArray)) },
    posted,
  }
  state.reports.push(report)
  return report
}

const withSamples = new WeakSet<Person>()

/** The newest first. Nobody pays for earlier results that nobody asks for. */
export function reportsOf(state: State, person: Person | undefined): BreathReport[] {
  if (!person) return []
  if (!withSamples.has(person)) {
    withSamples.add(person)
    for (const body of sampleReports(person)) keepReport(state, body)
  }
  return state.reports
    .filter(({ personId }) => personId === person.id)
    .sort((a, b) => b.time.localeCompare(a.time) || b.id - a.id)
}
