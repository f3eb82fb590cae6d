import { expiratoryGradeText, TrainModel } from '../../src/measure/breath'
import { type Fields, text } from '../fields'
import { type BreathReport, figure } from './reports'

export function halves(test: BreathReport[]) {
  return {
    inhaled: test.find(({ model }) => model === TrainModel.inhaleTest),
    exhaled: test.find(({ model }) => model === TrainModel.exhaleTest),
  }
}

/** Who gets out less than 70 % in the first second. */
export function hasNarrowAirways(test: BreathReport[]): boolean {
  const { exhaled } = halves(test)
  return figure(exhaled, 'FEV1') < 0.7 * figure(exhaled, 'PkVol')
}

/** A whole test as one entry of the lists, in mL and L/min. */
export function testRecord(test: BreathReport[]): Fields {
  const { exhaled } = halves(test)
  const fvc = figure(exhaled, 'PkVol')
  return {
    ...storedRecord(test[0]),
    FVC: (fvc * 1000).toFixed(0),
    PEF: (figure(exhaled, 'PkFlo') * 60).toFixed(0),
    MEP: figure(exhaled, 'PkSIn').toFixed(0),
    FEV1: (figure(exhaled, 'FEV1') * 1000).toFixed(0),
    FEV1_FVC: fvc ? (figure(exhaled, 'FEV1') / fvc).toFixed(2) : '0',
    level: exhaled ? (expiratoryGradeText(figure(exhaled, 'QC_result'), exhaled.model) ?? '') : '',
    health_alarm: hasNarrowAirways(test) ? 1 : 0,
  }
}

/** Measures go out as texts, everything else as it came. */
const measures = /^(Pk|Av(?!Op)|To)[A-Z]|^FEV1$|^FEF|^MMEF$|Rate$/

export function storedRecord({ id, personId, time, body }: BreathReport): Fields {
  const fields = Object.entries(body).map(([key, value]) => [key, measures.test(key) ? String(value) : value])
  return {
    ...Object.fromEntries(fields),
    id,
    jzrid: personId,
    user_id: body.uid,
    time,
    date: text(body.date),
    health_alarm: 0,
  }
}
