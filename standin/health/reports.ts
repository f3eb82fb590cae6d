import { fromTransport } from '../../src/api/compressedText'
import { isLungTest, isTraining, TrainModel } from '../../src/measure/breath'
import { localTime } from '../../src/platform/dates'
import { type Fields, text, wholeNumber } from '../fields'
import type { Person, State } from '../state'
import { sampleReports } from './sampleReports'

export interface BreathReport {
  id: number
  personId: number
  model: number
  /** Such as "2026-03-09 08:05:00". */
  time: string
  /** As the app posted it, but the curves without their Base64 where the app wants them back so. */
  body: Fields
  /** The whole text that was posted. */
  posted: string
}

export const isTest = ({ model }: BreathReport) => isLungTest(model)
const isInhalation = (model: number) =>
  model === TrainModel.inhalerAssessment || model === TrainModel.inhalerTraining
export const figure = (report: BreathReport | undefined, key: string) => Number(report?.body[key] ?? 0)

export const personOf = (state: State, id: unknown) =>
  state.persons.find((person) => person.id === wholeNumber(id))

/** A report whose answer got lost is sent again as it was: it counts once. */
export function keepReport(state: State, body: Fields): BreathReport {
  const posted = JSON.stringify(body)
  const earlier = state.reports.find((report) => report.posted === posted)
  if (earlier) return earlier
  const model = wholeNumber(body.train_model)
  const report = {
    id: state.nextId(),
    personId: wholeNumber(body.jzrid),
    model,
    time: localTime(new Date(wholeNumber(body.time) * 1000)),
    body: isInhalation(model) ? body : { ...body, pointArray: fromTransport(text(body.pointArray)) },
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

/** The reports that belong together: those of a test or of several inhalations. Others stand alone. */
export function sessionsOf(reports: BreathReport[]): BreathReport[][] {
  const sessions = new Map<unknown, BreathReport[]>()
  for (const report of reports) {
    const key = report.body.group_key ?? report.id
    sessions.set(key, [...(sessions.get(key) ?? []), report])
  }
  return [...sessions.values()]
}

/** The inhale and the exhale test that belong together, the newest pair first. */
export const testsOf = (reports: BreathReport[]) => sessionsOf(reports.filter(isTest))

/** How much a person has to look back on. */
export function reportCounts(state: State, person: Person) {
  const reports = reportsOf(state, person)
  return {
    test_count: testsOf(reports).length,
    skill_count: reports.filter(({ model }) => isTraining(model)).length,
  }
}
