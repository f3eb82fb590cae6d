import { expect, test } from 'vitest'
import type { DoneExercise } from '../../measure/pages'
import { type ExerciseRating, executionOf } from '../../measure/training'
import { completionRate, minuteSecondText } from './exerciseFigures'
import { togglePainPositions } from './rating/togglePainPositions'

test.each([
  [[], [1, 2], [1, 2]],
  [[1], [1, 2], [2]],
  [[3, 1, 2], [1, 2], [3]],
  [[3], [0], [3, 0]],
])('where it hurts at %j, a tap on %j leaves %j', (positions, codes, left) => {
  expect(togglePainPositions(positions, codes)).toEqual(left)
})

test.each([
  [0, '00’00’’'],
  [75, '01’15’’'],
  [6000, '100’00’’'],
])('%d seconds read %s', (seconds, text) => {
  expect(minuteSecondText(seconds)).toBe(text)
})

test.each([
  [300, 10, 0.5],
  [900, 10, 1],
  [0, 10, 0],
  [900, 0, 0],
])('%d seconds of %d minutes are %d', (seconds, minutes, rate) => {
  expect(completionRate(seconds, minutes)).toBe(rate)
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
