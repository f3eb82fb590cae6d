import { expect, test } from 'vitest'
import { isBloodPressureName, isOximeterName, isTrainerName, wantedDevices } from './deviceNames'

test.each([
  ['RA0', isTrainerName, true],
  ['RA', isTrainerName, false],
  ['AR0 between two models', isTrainerName, true],
  ['XX0', isTrainerName, false],
  ['SpO2081', isOximeterName, true],
  ['SpO208', isOximeterName, false],
  ['SpO2071', isOximeterName, false],
  ['BP1', isBloodPressureName, true],
  ['RB1', isBloodPressureName, true],
  ['RA1', isBloodPressureName, false],
])('%s by %o: %s', (name, passes, expected) => {
  expect(passes(name)).toBe(expected)
})

test('the chooser offers every trainer that the filter accepts', () => {
  const { namePrefixes } = wantedDevices('tovu')
  expect(namePrefixes).toHaveLength(25)
  expect(namePrefixes.every((prefix) => isTrainerName(`${prefix}0`))).toBe(true)
})
