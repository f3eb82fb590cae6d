/*
 * Checks that levels skip 32: 12 gives 31, 13 gives 33.
 */
import { expect, test } from 'vitest'
import { sdkLevel } from './androidVersion'

test('each version of Android has its level', () => {
  expect(['11', '12.0.0', '13', '16.0.0'].map(sdkLevel)).toEqual([30, 31, 33, 36])
})
