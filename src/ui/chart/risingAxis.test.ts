import { expect, test } from 'vitest'
import { roundStep } from './risingAxis'

test.each([
  [0.3, 0.5],
  [1, 1],
  [1.1, 2],
  [387.5, 500],
  [600, 1000],
])('steps of at least %d are %d', (step, round) => {
  expect(roundStep(step)).toBe(round)
})
