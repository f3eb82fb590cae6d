import type { Patient } from '../../src/device/simulated/breaths'
import { type DeviceBreathResult, TrainModel } from '../../src/measure/breath'
import type { Fields } from '../fields'
import type { Person } from '../state'
import { inhalationsOf, reportOf, therapyOf } from './simulatedReports'

const DAY = 24 * 3600_000

/** How many days ago somebody measured and trained, and a day of each on which they couldn't get enough. */
export const sampleTestDays = [1, 4, 8, 15, 22, 36, 64]
const trainings = [1, 2, 3, 5, 9, 16, 24, 37, 50, 64, 78]
const therapies = [2, 6, 13, 30, 58]
const MANY_TESTS = 22
const MANY_TRAININGS = 9
const MANY_THERAPIES = 13
const MANY = 6

/** Training makes strong: before every fourth time everything was a little less. */
const strengthBefore = (times: number) => 1 - 0.07 * Math.ceil(times / 4)

/** What the app would have posted for this person in the last weeks, had a simulated patient breathed for them. */
export function sampleReports(person: Person): Fields[] {
  const now = Date.now()
  const patient: Patient = person.inProject ? 'obstructive' : 'healthy'
  const moment = (daysAgo: number, hour: number) =>
    new Date(new Date(now - daysAgo * DAY).setHours(0, 0, 0, 0) + hour * 3600_000)
  const report = (time: Date, model: number, more: Partial<DeviceBreathResult> = {}, strength = 1) =>
    reportOf(person, patient, time, model, more, strength)
  const test = (daysAgo: number, hour: number, strength: number) => {
    const group_key = `sample-${person.id}-${daysAgo}-${hour}`
    return [
      report(moment(daysAgo, hour), TrainModel.inhaleTest, { group_key }, strength),
      report(moment(daysAgo, hour + 0.1), TrainModel.exhaleTest, { group_key }, strength),
    ]
  }
  const exhaleTraining = (daysAgo: number, hour: number, strength: number) =>
    report(moment(daysAgo, hour), TrainModel.exhaleTraining, { difficultyLevel: 2 }, 1.2 * strength)
  const hours = (last: number, many: boolean) => Array.from({ length: many ? MANY : 1 }, (_, at) => last - at)
  // Who takes part in a project is thought to need an inhaler.
  const inhaled = person.inProject
    ? [
        ...inhalationsOf(person, patient, 'assessment', moment(12, 10), [1, 1, 2, 3, 3]),
        ...inhalationsOf(person, patient, 'assessment', moment(4, 10), [1, 5]),
        ...inhalationsOf(person, patient, 'training', moment(2, 11), [1, 1, 1]),
      ]
    : []
  return [
    ...inhaled,
    ...sampleTestDays.flatMap((daysAgo, times) =>
      hours(14.5, daysAgo === MANY_TESTS).flatMap((hour) => test(daysAgo, hour, strengthBefore(times))),
    ),
    report(moment(2, 10), TrainModel.coughPeakFlow),
    ...trainings.flatMap((daysAgo, times) => [
      report(moment(daysAgo, 19), TrainModel.inhaleTraining, { difficultyLevel: 3 }, strengthBefore(times)),
      ...hours(19.3, daysAgo === MANY_TRAININGS).map((hour) =>
        exhaleTraining(daysAgo, hour, strengthBefore(times)),
      ),
    ]),
    ...therapies.flatMap((daysAgo) =>
      hours(17, daysAgo === MANY_THERAPIES).map((hour) => therapyOf(person, moment(daysAgo, hour))),
    ),
  ]
}
