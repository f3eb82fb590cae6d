import { expect, test } from 'vitest'
import { pkResultKind } from './pkResultKind'

test.each([
  [3, '3120', 1],
  [4, '15', 2],
  [4, '85.6', 2],
  [0, '0', 3],
  [undefined, '3120', undefined],
  [4, '--', undefined],
])('place %s with a best score of %s is told as %s', (rank, best_score, kind) => {
  expect(pkResultKind({ rank, best_score })).toBe(kind)
})
