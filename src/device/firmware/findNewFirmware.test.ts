import { expect, test } from 'vitest'
import { firmwareType } from './findNewFirmware'
import { versionNumber } from './versionNumber'

test.each([
  ['1.0.2.5', 8],
  ['1.0.0', 1],
  ['10.2', 12],
  ['3', 0],
  ['', 0],
  ['a.b.c.d', 0],
  ['1.2.3.4.5', 3],
])('version %s is number %i', (version, number) => {
  expect(versionNumber(version)).toBe(number)
})

test.each([
  ['WD0001', 'WC', 'WB'],
  ['NE010001', 'NE', 'NE01'],
  ['RA0001', 'WC', 'RA_MCU'],
  ['NER1', 'NE', 'NE'],
  ['NE1', 'NE', undefined],
])('looks for the firmware of %s (%s) under %s', (name, label, type) => {
  expect(firmwareType(name, label)).toBe(type)
})
