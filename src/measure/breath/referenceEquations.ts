import ageTables from './ageTables.json'
import { type Body, isMale } from './Body'
import type { CmH2O, Litres, LitresPerMinute, LitresPerSecond, Millilitres } from './units'

/** exp(base + height · ln(height) + age · ln(age) + the entry of the table for the age) */
interface Curve {
  base: number
  height: number
  age: number
  table: readonly number[]
}

const FVC = {
  male: { base: -11.60152, height: 2.48807, age: 0.08186, table: ageTables.fvcMale },
  female: { base: -10.43245, height: 2.24283, age: 0.06361, table: ageTables.fvcFemale },
}
const FEV1 = {
  male: { base: -10.61669, height: 2.27078, age: 0.06622, table: ageTables.fev1Male },
  female: { base: -9.69716, height: 2.09385, age: 0.02006, table: ageTables.fev1Female },
}
const FEV1_FVC_RATIO = {
  male: { base: 5.12465, height: -0.11084, age: -0.03726, table: ageTables.fev1FvcRatioMale },
  female: { base: 5.01251, height: -0.07453, age: -0.05649, table: ageTables.fev1FvcRatioFemale },
}
const FEF50 = {
  male: { base: -6.8234, height: 1.5281, age: 0.1277, table: ageTables.fef50Male },
  female: { base: -6.30827, height: 1.47588, age: 0.02043, table: ageTables.fef50Female },
}
const FEF75 = {
  male: { base: -9.1918, height: 1.9648, age: -0.1189, table: ageTables.fef75Male },
  female: { base: -8.4004, height: 1.865, age: -0.2318, table: ageTables.fef75Female },
}
const PEF = {
  male: { base: -7.0972, height: 1.6544, age: 0.2314, table: ageTables.pefMale },
  female: { base: -6.63189, height: 1.61459, age: 0.08976, table: ageTables.pefFemale },
}

function fromCurve(person: Body, curves: { male: Curve; female: Curve }): number {
  const { base, height, age, table } = isMale(person) ? curves.male : curves.female
  const entry = Math.trunc((person.age - 4) / 0.2)
  const forAge = table[Math.min(Math.max(entry, 0), table.length - 1)]
  return Math.exp(base + height * Math.log(person.height) + age * Math.log(person.age) + forAge)
}

export const predictedFvc = (person: Body): Millilitres => fromCurve(person, FVC) * 1000
export const predictedFev1 = (person: Body): Litres => fromCurve(person, FEV1)
/** A fraction: 0.83, not 83. */
export const predictedFev1FvcRatio = (person: Body): number => fromCurve(person, FEV1_FVC_RATIO) / 100
export const predictedFef50 = (person: Body): LitresPerSecond => fromCurve(person, FEF50)
export const predictedFef75 = (person: Body): LitresPerSecond => fromCurve(person, FEF75)
/** The peak flow that the peak-flow diary expects, too. */
export const predictedPef = (person: Body): LitresPerMinute => fromCurve(person, PEF) * 60

export function predictedFef25(person: Body): LitresPerSecond {
  const { height } = person
  const years = Math.trunc(person.age)
  if (isMale(person)) {
    return years >= 20 ? 0.088 * height - 0.035 * years - 5.62 : 0.07 * height + 0.147 * years - 7.054
  }
  return years >= 20 ? 0.043 * height - 0.025 * years - 0.13 : 0.044 * height + 0.144 * years - 3.365
}

export function predictedPif(person: Body): LitresPerMinute {
  const { height, weight } = person
  const years = Math.trunc(person.age)
  const base = isMale(person) ? 1.962 : -0.287
  const flow: LitresPerSecond =
    years >= 18 ? base - 0.026 * years + 0.039 * height + 0.026 * weight : 0.08738 * height - 7.0929
  return flow * 60 * 0.8
}

/** The maximal voluntary ventilation. */
export function predictedMvv(person: Body): LitresPerMinute {
  const { height } = person
  const years = Math.trunc(person.age)
  if (!isMale(person)) return 1.09 * height - 0.84 * years - 31.8
  return years > 25 ? 2.08 * height - 1.08 * years - 168.1 : 1.84 * height + 1.8 * years - 192.3
}

export function predictedMip(person: Body): CmH2O {
  const female = isMale(person) ? 0 : 1
  return Math.exp(4.02 - 0.26 * female - 0.004 * Math.trunc(person.age) + 0.47 * bodySurface(person))
}

export function predictedMep(person: Body): CmH2O {
  const female = isMale(person) ? 0 : 1
  const years = Math.trunc(person.age)
  return Math.exp(4.48 - 0.18 * female - 0.0004 * years - 0.003 * female * years + 0.25 * bodySurface(person))
}

/** Square metres. */
function bodySurface({ height, weight }: Body): number {
  return Math.sqrt((height * weight) / 3600)
}

/** The vital capacity in mL that each kilogram of weight should come with. */
export const leastVcPerWeight = (person: Body) => (isMale(person) ? '≥54' : '≥44')
