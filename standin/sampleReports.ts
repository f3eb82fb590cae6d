import {
  type Breath,
  coughs,
  forcedExhalation,
  forcedInhalation,
  type Patient,
  trainingBreath,
} from '../src/device/simulated/breaths'
import {
  BreathWaveProcessor,
  buildReportBody,
  checkBreathQuality,
  DeviceBreathResult,
  gradeLungTest,
  isTraining,
  packReportBody,
  SAMPLE_SECONDS,
  TrainModel,
} from '../src/measure/breath'
import type { Fields } from './fields'
import type { Person } from './state'

const DAY = 24 * 3600_000

/** What the app would have posted for this person in the last weeks, had a simulated patient breathed for them. */
export function sampleReports(person: Person, now = Date.now()): Fields[] {
  const patient: Patient = person.inProject ? 'obstructive' : 'healthy'
  const report = (daysAgo: number, hour: number, model: number, more: Partial<DeviceBreathResult> = {}) => {
    const midnight = new Date(now - daysAgo * DAY).setHours(0, 0, 0, 0)
    return reportOf(person, patient, new Date(midnight + hour * 3600_000), model, more)
  }
  const test = (daysAgo: number) => {
    const group_key = `sample-${person.id}-${daysAgo}`
    return [
      report(daysAgo, 8.5, TrainModel.inhaleTest, { group_key }),
      report(daysAgo, 8.6, TrainModel.exhaleTest, { group_key }),
    ]
  }
  const training = (daysAgo: number) => [
    report(daysAgo, 19, TrainModel.inhaleTraining, { difficultyLevel: 3 }),
    report(daysAgo, 19.3, TrainModel.exhaleTraining, { difficultyLevel: 2 }),
  ]
  return [
    ...test(36),
    ...training(9),
    ...test(8),
    ...training(3),
    report(2, 10, TrainModel.coughPeakFlow),
    ...training(1),
    ...test(1),
  ]
}

function reportOf(
  person: Person,
  patient: Patient,
  time: Date,
  train_model: number,
  more: Partial<DeviceBreathResult>,
): Fields {
  const result = new DeviceBreathResult({ ...more, train_model })
  for (let number = 1; number <= (isTraining(train_model) ? 10 : 3); number++) {
    const trial = processed(breathOf(patient, train_model, number))
    checkBreathQuality(trial, train_model)
    result.trials.push(trial)
  }
  if (isTraining(train_model)) result.tones = result.trials.map(() => 0)
  gradeLungTest(result)
  const context = { userId: person.user_id, patientId: person.id, deviceName: 'WC01230001', source: 1 }
  return packReportBody(buildReportBody(result, context, time))
}

function breathOf(patient: Patient, trainModel: number, number: number): Breath {
  if (trainModel === TrainModel.inhaleTest) return forcedInhalation(patient, number)
  if (trainModel === TrainModel.exhaleTest) return forcedExhalation(patient, number)
  if (trainModel === TrainModel.coughPeakFlow) return coughs(patient, number)
  return trainingBreath(patient, 20 + number)
}

function processed(breath: Breath): BreathWaveProcessor {
  const trial = new BreathWaveProcessor(9)
  for (let index = 0; ; index++) {
    const sample = breath(index * SAMPLE_SECONDS)
    if (!sample) return trial
    trial.addSample(index, sample.pressure, sample.flow)
  }
}
