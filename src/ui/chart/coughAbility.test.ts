/*
 * Covers both ends of the gauge, the band limits, two band middles and the cap at 1.
 */
import { expect, test } from 'vitest'
import { coughAbilityPosition } from './coughAbility'

test.each([
  [0, 0],
  [160, 1 / 3],
  [215, 1.5 / 3],
  [270, 2 / 3],
  [335, 2.5 / 3],
  [520, 1],
])('a peak flow of %d L/min points to %f of the gauge', (peakFlow, position) => {
  expect(coughAbilityPosition(peakFlow)).toBeCloseTo(position)
})
