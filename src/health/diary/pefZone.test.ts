import { expect, test } from 'vitest'
import { zoneOf } from './pefZone'

test('only the variability can be black; what the app has no colour for is yellow', () => {
  const zones = ['red', 'green', 'black', 'blue', undefined].map((colour) => zoneOf(colour))
  expect(zones).toEqual(['red', 'green', 'yellow', 'yellow', 'yellow'])
  expect(zoneOf('black', true)).toBe('black')
})
