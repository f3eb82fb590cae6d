import { expect, test } from 'vitest'
import type { DoneExercise } from '../pages'
import { heartRateSummary } from '../vitals'
import { doneTraining, type ExerciseRating, executionOf } from './doneExercise'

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

const points = { oxygen_heartbeat: [[97, 80]], avgHeartRate: 80, maxHeartRate: 80 } as const
const exercise: DoneExercise = {
  id: 'a',
  patientId: 7,
  deviceTraining: false,
  planContentId: 31,
  breathId: 12,
  times: 4,
  totalSeconds: 150,
  effectiveSeconds: 90,
  points: {},
  targetMinutes: 10,
  heartRateLow: 60,
  heartRateHigh: 120,
}
const start = '"jzrid":7,"plan_content_id":31,"borg":0.5'

test.each<[string, Partial<DoneExercise>, Partial<ExerciseRating>, string]>([
  [
    'an exercise along a video counts whole minutes',
    { points },
    { symptom: [0, 4] },
    `{${start},"totalSeconds":150,"effectiveSeconds":90,"times":2,"symptom":[0,4],"pointAarray":${JSON.stringify(points)}}`,
  ],
  [
    'even a short one counts for one',
    { totalSeconds: 59 },
    {},
    `{${start},"totalSeconds":59,"effectiveSeconds":90,"times":1}`,
  ],
  [
    'a training names its breaths and its report',
    { deviceTraining: true },
    { symptom: '1,3', position: '3,0', score: 6 },
    `{${start},"totalSeconds":150,"effectiveSeconds":90,"times":4,"breath_id":12,"symptom":"1,3","position":"3,0","score":6}`,
  ],
  [
    'a training may have no report',
    { deviceTraining: true, breathId: 0 },
    {},
    `{${start},"totalSeconds":150,"effectiveSeconds":90,"times":4}`,
  ],
])('%s', (_, done, answers, body) => {
  expect(JSON.stringify(executionOf({ ...exercise, ...done }, { borg: 0.5, ...answers }).body)).toBe(body)
})
