import { expect, test } from 'vitest'
import { growthShare } from './growthShare'

test.each([
  [150, 300, 0.5],
  [300, 300, 1],
  [310, 300, 1],
  [0, 300, 0],
  [0, 0, 0],
  [5, 0, 1],
])('with %i of the %i that the next tree takes, the bar is at %d', (power, needed, share) => {
  expect(growthShare(power, needed)).toBe(share)
})
