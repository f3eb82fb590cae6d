import {
  bodyOf,
  predictedFev1,
  predictedFvc,
  predictedMep,
  predictedMip,
  predictedPef,
} from '../../src/measure/breath'
import type { Person } from '../state'
import { halves, hasNarrowAirways } from './reportRecords'
import { type BreathReport, figure } from './reports'

/** The figures of a test beside those that a healthy person would have. */
export function testFigures(test: BreathReport[], person: Person) {
  const { inhaled, exhaled } = halves(test)
  const measured = bodyOf(person)
  if (!measured) return []
  const row = (field: string, unit: string, value: number, predicted: number) => ({
    field,
    unit,
    test: value.toFixed(0),
    ref: predicted.toFixed(0),
    per: value ? (value / predicted).toFixed(3) : '--',
    is_tab: value && value < 0.8 * predicted ? 1 : 0,
  })
  return [
    row('FVC', 'ml', 1000 * figure(exhaled, 'PkVol'), predictedFvc(measured)),
    row('FEV1', 'ml', 1000 * figure(exhaled, 'FEV1'), 1000 * predictedFev1(measured)),
    row('PEF', 'L/min', 60 * figure(exhaled, 'PkFlo'), predictedPef(measured)),
    row('MIP', 'cmH2O', figure(inhaled, 'PkSIn'), predictedMip(measured)),
    row('MEP', 'cmH2O', figure(exhaled, 'PkSIn'), predictedMep(measured)),
  ]
}

/** What is to be said of a test: three scores from 0 to 10, and how many others did worse. */
export function assess(test: BreathReport[], person: Person) {
  const reached = new Map(testFigures(test, person).map(({ field, per }) => [field, Number(per) || 0]))
  const part = (name: string, title: string) => {
    const value = Math.min(10, Math.round(80 * (reached.get(name) ?? 0)) / 10)
    return { name, title, value }
  }
  const scores = [part('FEV1', '通气能力'), part('MIP', '吸气力量'), part('MEP', '呼气力量')]
  const score = Math.min(99, Math.round((10 * scores.reduce((sum, { value }) => sum + value, 0)) / 3))
  const words = hasNarrowAirways(test)
    ? '您的气道可能变窄，请把报告带给医生看'
    : verdicts.find(([least]) => score >= least)![1]
  return { scores, score, words, lungAge: lungAge(test, person) }
}

const verdicts = [
  [75, '您的肺功能很好，请保持规律的训练'],
  [50, '您的肺功能正常，坚持训练会更有力'],
  [24, '您的肺功能偏弱，建议每天训练并定期测试'],
  [0, '您的肺功能明显下降，请把报告带给医生看'],
] as const

/** The age at which a healthy person of that height and sex breathes out as much in the first second. */
function lungAge(test: BreathReport[], person: Person): number {
  const measured = bodyOf(person)
  if (!measured) return 0
  const fev1 = figure(halves(test).exhaled, 'FEV1')
  let age = 25
  while (age < 95 && predictedFev1({ ...measured, age }) > fev1) age++
  return age
}
