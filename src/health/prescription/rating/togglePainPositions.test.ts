import { expect, test } from 'vitest'
import { togglePainPositions } from './togglePainPositions'

test.each([
  [[], [1, 2], [1, 2]],
  [[1], [1, 2], [2]],
  [[3, 1, 2], [1, 2], [3]],
  [[3], [0], [3, 0]],
])('where it hurts at %j, a tap on %j leaves %j', (positions, codes, left) => {
  expect(togglePainPositions(positions, codes)).toEqual(left)
})
