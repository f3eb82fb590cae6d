/*
 * Expects version parts to compare as numbers, so 9 comes before 10, and missing ones to count as
 * 0.
 */
import { expect, test } from 'vitest'
import { compareVersions } from './compareVersions'

test.each([
  ['2.0.9', '2.0.10', -1],
  ['10.0.0', '9.9.9', 1],
  ['3.0', '2.0.0', 1],
  ['2.0', '2.0.0', 0],
  ['2.0.3.0', '2.0.3.1', -1],
])('%s against %s', (a, b, order) => {
  expect(Math.sign(compareVersions(a, b))).toBe(order)
})
