import { expect, test } from 'vitest'
import { heartRateSummary } from '../vitals'
import { doneTraining, executionOf } from './doneExercise'

const run = { breathCount: 12, remaining: 2, seconds: 95 }
const readings = [
  { oxygen: 95, rate: 55 },
  { oxygen: 96, rate: 120 },
  { oxygen: 97, rate: 200 },
]
const limits = { oxygen: { lower: 90, upper: 100 }, rate: { lower: 60, upper: 180 } }
const recordOf = (isUsed: boolean) =>
  executionOf(doneTraining({ id: 'a', patientId: 7, planContentId: 31 }, run, { isUsed, readings, limits }))
    .body

test('a plan hears how many breaths were done, and for how long the heart beat as it should', () => {
  expect(recordOf(true)).toEqual({
    jzrid: 7,
    plan_content_id: 31,
    times: 10,
    effectiveSeconds: 1,
    totalSeconds: 95,
    pointAarray: heartRateSummary(readings, limits.rate),
  })
})

test('without an oximeter all seconds count', () => {
  expect(recordOf(false)).toEqual({
    jzrid: 7,
    plan_content_id: 31,
    times: 10,
    effectiveSeconds: 95,
    totalSeconds: 95,
  })
})
