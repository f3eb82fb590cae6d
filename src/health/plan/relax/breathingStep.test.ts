/*
 * Checks the round of 22 seconds: 5 to inhale, 8 to hold and 9 to exhale, with fractions cut off.
 */
import { expect, test } from 'vitest'
import { BreathPhase, breathingStep } from './breathingStep'

const { inhale, hold, exhale } = BreathPhase

// At 88 seconds a set of 4 is over, which shows as repetition 5.
test.each([
  [0, 1, inhale, 4],
  [0.99, 1, inhale, 4],
  [4, 1, inhale, 0],
  [5, 1, hold, 7],
  [12, 1, hold, 0],
  [13, 1, exhale, 8],
  [21.9, 1, exhale, 0],
  [22, 2, inhale, 4],
  [87, 4, exhale, 0],
  [88, 5, inhale, 4],
])('after %d seconds: repetition %d, phase %d, countdown %d', (seconds, repetition, phase, countdown) => {
  expect(breathingStep(seconds)).toEqual({ repetition, phase, countdown })
})
