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
  buildCurveRecords,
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

/** How many days ago somebody measured and trained, and a day of each on which they couldn't get enough. */
const tests = [1, 4, 8, 15, 22, 36, 64]
const trainings = [1, 2, 3, 5, 9, 16, 24, 37, 50, 64, 78]
const therapies = [2, 6, 13, 30, 58]
const MANY_TESTS = 22
const MANY_TRAININGS = 9
const MANY_THERAPIES = 13
const MANY = 6

/** Training makes strong: before every fourth time everything was a little less. */
const strengthBefore = (times: number) => 1 - 0.07 * Math.ceil(times / 4)

/** What the app would have posted for this person in the last weeks, had a simulated patient breathed for them. */
export function sampleReports(person: Person, now = Date.now()): Fields[] {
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
    ...tests.flatMap((daysAgo, times) =>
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

function reportOf(
  person: Person,
  patient: Patient,
  time: Date,
  train_model: number,
  more: Partial<DeviceBreathResult>,
  strength: number,
): Fields {
  const result = new DeviceBreathResult({ ...breathed(patient, train_model, strength), ...more })
  return posted(buildReportBody(result, { ...contextOf(person), source: ReportSource.test }, time))
}

const results = new Map<string, DeviceBreathResult>()

/** A session of a simulated patient. The same one needn't be breathed twice. */
function breathed(patient: Patient, train_model: number, strength: number): DeviceBreathResult {
  const key = [patient, train_model, strength].join()
  const known = results.get(key)
  if (known) return known
  const result = new DeviceBreathResult({ train_model })
  for (let number = 1; number <= (isTraining(train_model) ? 10 : 3); number++) {
    const trial = processed(withStrength(breathOf(patient, train_model, number), strength))
    checkBreathQuality(trial, train_model)
    result.trials.push(trial)
  }
  gradeLungTest(result)
  result.pointArray = buildCurveRecords(result)
  results.set(key, result)
  return result
}

const withStrength =
  (breath: Breath, strength: number): Breath =>
  (time) => {
    const sample = breath(time)
    return sample && { pressure: strength * sample.pressure, flow: strength * sample.flow }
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

const packed = new WeakMap<object, string>()

function posted(body: Pick<ReportBody, 'pointArray' | 'time'>): Fields {
  const curves = Object(body.pointArray)
  const pointArray = packed.get(curves) ?? packText(JSON.stringify(curves), body.time)
  packed.set(curves, pointArray)
  return { ...body, pointArray }
}

const contextOf = (person: Person) => ({
  userId: person.user_id,
  patientId: person.id,
  deviceName: 'WC01230001',
})

/** Twelve seconds of exhalations, in which the valve opens and closes 15 times a second. */
const vibration = Array.from({ length: 12 / VIBRATION_SAMPLE_SECONDS }, (_, index) =>
  curvePoint(0, 14 + 5 * Math.sin(2 * Math.PI * 15 * index * VIBRATION_SAMPLE_SECONDS)),
)

const therapy = new DeviceBreathResult({
  train_model: TrainModel.vibration,
  train_type: 1,
  difficultyLevel: 2,
  target_load: 15,
  breathe_count: vibration.length,
  pointArray: [{ timeStart: 0, targetLoad: 3, points: vibration }],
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

/** A quarter of an hour, of which a report keeps the best seconds. */
function therapyOf(person: Person, time: Date): Fields {
  const context = {
    ...contextOf(person),
    source: ReportSource.vibration,
    toneCount: 170,
    totalTime: '900.0',
  }
  return posted(buildReportBody(therapy, context, time))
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
