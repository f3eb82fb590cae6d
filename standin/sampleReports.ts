import { packText } from '../src/api/compressedText'
import {
  type Breath,
  coughs,
  forcedExhalation,
  forcedInhalation,
  inhalerBreath,
  type Patient,
  trainingBreath,
} from '../src/device/simulated/breaths'
import {
  BreathWaveProcessor,
  buildReportBody,
  checkBreathQuality,
  curvePoint,
  DeviceBreathResult,
  gradeLungTest,
  isTraining,
  type ReportBody,
  ReportSource,
  SAMPLE_SECONDS,
  TrainModel,
  VIBRATION_SAMPLE_SECONDS,
} from '../src/measure/breath'
import { InhalerDevice, NOT_PRESSED, needsPress } from '../src/measure/inhaler/InhalerDevice'
import { InhalationFigures } from '../src/measure/inhaler/inhalation/InhalationFigures'
import { inhalationRecord } from '../src/measure/inhaler/inhalation/inhalationRecord'
import type { Fields } from './fields'
import { inhalers } from './inhalers'
import type { Person } from './state'

const DAY = 24 * 3600_000

/** What the app would have posted for this person in the last weeks, had a simulated patient breathed for them. */
export function sampleReports(person: Person, now = Date.now()): Fields[] {
  const patient: Patient = person.inProject ? 'obstructive' : 'healthy'
  const moment = (daysAgo: number, hour: number) =>
    new Date(new Date(now - daysAgo * DAY).setHours(0, 0, 0, 0) + hour * 3600_000)
  const report = (daysAgo: number, hour: number, model: number, more: Partial<DeviceBreathResult> = {}) =>
    reportOf(person, patient, moment(daysAgo, hour), model, more)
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
    ...test(36),
    therapyOf(person, moment(30, 17)),
    ...training(9),
    ...test(8),
    ...training(3),
    report(2, 10, TrainModel.coughPeakFlow),
    therapyOf(person, moment(2, 17)),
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
  gradeLungTest(result)
  return posted(buildReportBody(result, { ...contextOf(person), source: ReportSource.test }, time))
}

/** An assessment or a training that needs the inhalers with these ids, two minutes for each inhalation. */
function inhalationsOf(
  person: Person,
  patient: Patient,
  kind: Parameters<typeof inhalationRecord>[1],
  start: Date,
  ids: readonly number[],
): Fields[] {
  const context = { patientId: person.id, deviceName: 'WC01230001', groupKey: `${kind}-${+start}` }
  return ids.map((id, number) => {
    const device = InhalerDevice.fromJson(inhalers.find((inhaler) => inhaler.id === id))
    const { target_load, inspt_max, aeif_min, aeif_max, oif_rate, bht_max } = device
    const breath = processed(inhalerBreath(patient, target_load, inspt_max, number))
    const figures = new InhalationFigures({ aeifMin: aeif_min, aeifMax: aeif_max, optimalFlow: oif_rate })
    for (const [index, { flow }] of breath.samples.entries()) figures.add(index, flow)
    const samples = breath.samples.findLastIndex(({ flow }) => flow > 0.1)
    const delay = needsPress(device) ? 0.3 + 0.4 * number : NOT_PRESSED
    const measurement = { breath, figures, samples, held: bht_max, delay }
    const time = +start / 1000 + 120 * number
    return posted({ ...inhalationRecord(measurement, kind, { device, ...context }), time })
  })
}

const posted = (body: Pick<ReportBody, 'pointArray' | 'time'>): Fields => ({
  ...body,
  pointArray: packText(JSON.stringify(body.pointArray), body.time),
})

const contextOf = (person: Person) => ({
  userId: person.user_id,
  patientId: person.id,
  deviceName: 'WC01230001',
})

/** Twelve seconds of three exhalations, in which the valve opens and closes 15 times a second. */
function therapyOf(person: Person, time: Date): Fields {
  const points = Array.from({ length: 12 / VIBRATION_SAMPLE_SECONDS }, (_, index) =>
    curvePoint(0, 14 + 5 * Math.sin(2 * Math.PI * 15 * index * VIBRATION_SAMPLE_SECONDS)),
  )
  const result = new DeviceBreathResult({
    train_model: TrainModel.vibration,
    train_type: 1,
    difficultyLevel: 2,
    target_load: 15,
    breathe_count: points.length,
    pointArray: [{ timeStart: 0, targetLoad: 3, points }],
    // Frequency in Hz, pressure, and how far it swings: the least, the mean and the most.
    FEF25: 14.7,
    FEF50: 15,
    FEF75: 15.4,
    FEV1: 13.6,
    AvSIn: 14,
    PkSIn: 14.5,
    ToVol: 9.1,
    AvVol: 9.8,
    PkVol: 10,
    PM2_5: 2,
    QC_result: 3000,
  })
  const source = ReportSource.vibration
  const context = { ...contextOf(person), source, toneCount: 3, totalTime: '12.0' }
  return posted(buildReportBody(result, context, time))
}

function breathOf(patient: Patient, trainModel: number, number: number): Breath {
  if (trainModel === TrainModel.inhaleTest) return forcedInhalation(patient, number)
  if (trainModel === TrainModel.exhaleTest) return forcedExhalation(patient, number)
  if (trainModel === TrainModel.coughPeakFlow) return coughs(patient, number)
  // Somebody coughs now and then.
  return trainingBreath(number === 4 ? 'coughing' : patient, 20 + number)
}

function processed(breath: Breath): BreathWaveProcessor {
  const trial = new BreathWaveProcessor(9)
  for (let index = 0; ; index++) {
    const sample = breath(index * SAMPLE_SECONDS)
    if (!sample) return trial
    trial.addSample(index, sample.pressure, sample.flow)
  }
}
