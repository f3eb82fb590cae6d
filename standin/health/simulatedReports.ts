/*
 * Makes the bodies of reports by sending simulated breaths through the app's own measuring code. A
 * breath is a function of time that is sampled into a processor; tests and trainings gather
 * several of these into a graded result, inhalations are measured one by one with their inhaler,
 * and a therapy starts from one fixed result. All of them end by packing their curves into text.
 * Results and packed curves are kept for the whole module and shared between persons, so they
 * mustn't be changed once made.
 */
import { packText } from '../../src/api/compressedText'
import {
  type Breath,
  coughs,
  forcedExhalation,
  forcedInhalation,
  inhalerBreath,
  type Patient,
  trainingBreath,
} from '../../src/device/simulated/breaths'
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
} from '../../src/measure/breath'
import { InhalerDevice, NOT_PRESSED, needsPress } from '../../src/measure/inhaler/InhalerDevice'
import { InhalationFigures } from '../../src/measure/inhaler/inhalation/InhalationFigures'
import { inhalationRecord } from '../../src/measure/inhaler/inhalation/inhalationRecord'
import type { Fields } from '../fields'
import type { Person } from '../state'
import { inhalers } from './inhalers'

/** A test or a training that a simulated patient breathes for this person. */
export function reportOf(
  person: Person,
  patient: Patient,
  time: Date,
  train_model: number,
  more: Partial<DeviceBreathResult>,
  strength: number,
): Fields {
  // The spread copies the fields, so more overrides them without touching the result that breathed
  // keeps for others. Trials and curves are still shared with it.
  const result = new DeviceBreathResult({ ...breathed(patient, train_model, strength), ...more })
  return posted(buildReportBody(result, { ...contextOf(person), source: ReportSource.test }, time))
}

const results = new Map<string, DeviceBreathResult>()

/** A session of a simulated patient. The same one needn't be breathed twice. */
function breathed(patient: Patient, train_model: number, strength: number): DeviceBreathResult {
  // Neither person nor time is part of the key: reportOf adds them afterwards. Whatever else comes
  // to shape the breaths has to go in here too.
  const key = [patient, train_model, strength].join()
  const known = results.get(key)
  if (known) return known
  const result = new DeviceBreathResult({ train_model })
  for (let number = 1; number <= (isTraining(train_model) ? 10 : 3); number++) {
    const trial = processed(withStrength(breathOf(patient, train_model, number), strength))
    checkBreathQuality(trial, train_model)
    result.trials.push(trial)
  }
  // Both work on the whole result, so they wait until the loop has filled its trials.
  gradeLungTest(result)
  result.pointArray = buildCurveRecords(result)
  results.set(key, result)
  return result
}

const withStrength =
  (breath: Breath, strength: number): Breath =>
  (time) => {
    // The missing sample that ends a breath has to pass through as it is, or the loop in processed
    // would never stop.
    const sample = breath(time)
    return sample && { pressure: strength * sample.pressure, flow: strength * sample.flow }
  }

/** An assessment or a training that needs the inhalers with these ids, two minutes for each inhalation. */
export function inhalationsOf(
  person: Person,
  patient: Patient,
  kind: Parameters<typeof inhalationRecord>[1],
  start: Date,
  ids: readonly number[],
): Fields[] {
  // One key for the whole call keeps its inhalations together as a session; another start makes
  // another.
  const context = { patientId: person.id, deviceName: 'WC01230001', groupKey: `${kind}-${+start}` }
  return ids.map((id, number) => {
    // The ids have to be among the inhalers, for find gives undefined for others.
    const device = InhalerDevice.fromJson(inhalers.find((inhaler) => inhaler.id === id))
    const { target_load, inspt_max, aeif_min, aeif_max, oif_rate, bht_max } = device
    const breath = processed(inhalerBreath(patient, target_load, inspt_max, number))
    const figures = new InhalationFigures({ aeifMin: aeif_min, aeifMax: aeif_max, optimalFlow: oif_rate })
    for (const [index, { flow }] of breath.samples.entries()) figures.add(index, flow)
    // The index of the last sample that still flows, so the quiet end doesn't count; -1 if nothing
    // flowed.
    const samples = breath.samples.findLastIndex(({ flow }) => flow > 0.1)
    // The press comes later each time: 0.3, 0.7, then 1.1 seconds, which is beyond the 1 second
    // that the inhalers with a press allow.
    const delay = needsPress(device) ? 0.3 + 0.4 * number : NOT_PRESSED
    const measurement = { breath, figures, samples, held: bht_max, delay }
    // In seconds, while a Date counts milliseconds. It stands last in the spread below, so it
    // replaces any time in the record.
    const time = +start / 1000 + 120 * number
    return posted({ ...inhalationRecord(measurement, kind, { device, ...context }), time })
  })
}

const packed = new WeakMap<object, string>()

function posted(body: Pick<ReportBody, 'pointArray' | 'time'>): Fields {
  // A WeakMap takes only objects as keys. Object() returns an object unchanged, so the same curves
  // are packed once, with the time of their first report; anything else gets a new wrapper and is
  // packed each time.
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
export function therapyOf(person: Person, time: Date): Fields {
  const context = {
    ...contextOf(person),
    source: ReportSource.vibration,
    toneCount: 170,
    totalTime: '900.0',
  }
  return posted(buildReportBody(therapy, context, time))
}

/**
 * Tests and coughs have breaths of their own, and any other model gets a training breath. Only
 * sessions of ten reach the fourth, since the others stop at 3.
 */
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
    // Time is worked out from the index, so rounding errors don't add up. A breath that is over at
    // once leaves a processor without samples.
    const sample = breath(index * SAMPLE_SECONDS)
    if (!sample) return trial
    trial.addSample(index, sample.pressure, sample.flow)
  }
}
