import { describe, expect, test } from 'vitest'
import ageTables from './ageTables.json'
import { type Body, bodyOf } from './Body'
import { predictedTexts, predictedValues, referenceCurves } from './predictedValues'
import {
  predictedFef25,
  predictedFef50,
  predictedFef75,
  predictedFev1,
  predictedFev1FvcRatio,
  predictedFvc,
  predictedMep,
  predictedMip,
  predictedMvv,
  predictedPef,
  predictedPif,
} from './referenceEquations'

const man: Body = { sex: 1, age: 40, height: 170, weight: 70 }
const woman: Body = { sex: 2, age: 40, height: 160, weight: 55 }
const boy: Body = { sex: 1, age: 10, height: 140, weight: 32 }

const equations = {
  predictedFvc,
  predictedFev1,
  predictedFev1FvcRatio,
  predictedFef25,
  predictedFef50,
  predictedFef75,
  predictedPef,
  predictedPif,
  predictedMvv,
  predictedMip,
  predictedMep,
}

// The expected text fixes how many decimals count.
test.each<[keyof typeof equations, Body, string]>([
  ['predictedFvc', man, '4480.2'],
  ['predictedFev1', man, '3.7093'],
  ['predictedFev1FvcRatio', man, '0.8301'],
  ['predictedFef25', man, '7.9400'],
  ['predictedFef50', man, '4.6306'],
  ['predictedFef75', man, '1.6232'],
  ['predictedPef', man, '584.89'],
  ['predictedPif', man, '449.8560'],
  ['predictedMvv', man, '142.3000'],
  ['predictedMip', man, '111.55'],
  ['predictedMep', man, '136.80'],
  ['predictedFvc', woman, '3390.4'],
  ['predictedFev1', woman, '2.8024'],
  ['predictedFev1FvcRatio', woman, '0.8317'],
  ['predictedFef25', woman, '5.7500'],
  ['predictedFef50', woman, '3.5839'],
  ['predictedFef75', woman, '1.2432'],
  ['predictedPef', woman, '405.00'],
  ['predictedPif', woman, '304.4640'],
  ['predictedMvv', woman, '109.0000'],
  ['predictedMip', woman, '76.31'],
  ['predictedMep', woman, '95.09'],
  ['predictedFvc', boy, '2321.3'],
  ['predictedFef25', boy, '4.2160'],
  ['predictedPif', boy, '246.7344'],
  ['predictedMvv', boy, '83.3000'],
  // Beyond the tables their last entry counts, while the age itself goes on.
  ['predictedFvc', { ...man, age: 90 }, '3536.2'],
  ['predictedFev1FvcRatio', { ...man, age: 90 }, '0.7570'],
  // The equations change with the whole age.
  ['predictedFef25', { ...man, age: 19.9 }, '7.6390'],
  ['predictedFef25', { ...man, age: 20 }, '8.6400'],
  ['predictedPif', { ...man, age: 17 }, '372.5616'],
  ['predictedPif', { ...man, age: 18 }, '477.3120'],
  ['predictedMvv', { ...man, age: 25 }, '165.5000'],
  ['predictedMvv', { ...man, age: 26 }, '157.4200'],
])('%s of %o is %s', (equation, person, expected) => {
  const decimals = expected.split('.')[1].length
  expect(equations[equation](person).toFixed(decimals)).toBe(expected)
})

test('the age picks its entry in the table', () => {
  const fev1At = (age: number) => predictedFev1({ ...man, age })
  const withEntry = (age: number, entry: number) =>
    Math.exp(-10.61669 + 2.27078 * Math.log(170) + 0.06622 * Math.log(age) + ageTables.fev1Male[entry])

  expect(fev1At(3.9)).toBe(withEntry(3.9, 0))
  for (let age = 4; age <= 81; age++) expect(fev1At(age)).toBe(withEntry(age, 5 * (age - 4)))
})

test.each(Object.entries(ageTables))('%s rises from a child to a young adult, then falls', (_, table) => {
  const ageAt = (entry: number) => 4 + entry / 5
  const peak = table.indexOf(Math.max(...table))

  expect(table).toHaveLength(386)
  expect(ageAt(peak)).toBeGreaterThanOrEqual(14)
  expect(ageAt(peak)).toBeLessThanOrEqual(23)
  for (let entry = 1; entry < table.length; entry++) {
    const step = table[entry] - table[entry - 1]
    expect(entry <= peak ? step : -step).toBeGreaterThanOrEqual(0)
  }

  const firstGain = ageAt(table.findIndex((value) => value >= 0))
  const lastGain = ageAt(table.findLastIndex((value) => value >= 0))
  expect(firstGain).toBeGreaterThanOrEqual(9)
  expect(firstGain).toBeLessThanOrEqual(13)
  expect(lastGain).toBeGreaterThanOrEqual(37)
  expect(lastGain).toBeLessThanOrEqual(46)
})

describe('ready to show', () => {
  test('the predicted column', () => {
    expect(predictedTexts(man)).toEqual({
      FVC: '4480',
      PEF: '585',
      PIF: '450',
      MEP: '137',
      MIP: '112',
      FEV1: '3709',
      'FEV1/FVC': '0.83',
      MVV: '142',
      'Vc/Weight': '≥54',
    })
  })

  test.each([
    [
      { sex: 1, age: 20, height: 171, weight: 65 },
      { PIF: '470', MVV: '158', 'Vc/Weight': '≥54' },
    ],
    [
      { sex: 2, age: 30, height: 160, weight: 50 },
      { MVV: '117', 'Vc/Weight': '≥44' },
    ],
    [{ sex: 1, age: 12, height: 150, weight: 40 }, { PIF: '289' }],
    [{ sex: 0, age: 12, height: 150, weight: 40 }, { PIF: '289' }],
  ])('of %o', (person, expected) => {
    expect(predictedTexts(person)).toMatchObject(expected)
  })
})

test('a test compares its pressure with MIP or MEP, a cough with neither', () => {
  expect(predictedValues(man, 1).refP).toBe(predictedMip(man))
  expect(predictedValues(man, 2).refP).toBe(predictedMep(man))
  expect(predictedValues(man, 16)).not.toHaveProperty('refP')
})

test('the band around the predicted curve is narrower near the end', () => {
  const curves = referenceCurves({ refFvc: 4000, refPEF: 600, refFEF25: 8, refFEF50: 5, refFEF75: 2 })

  const rounded = (points: number[][]) =>
    points.map((point) => point.map((value) => Number(value.toFixed(9))))
  expect(rounded(curves.predicted)).toEqual([
    [0, 0],
    [0.6, 10],
    [1, 8],
    [2, 5],
    [3, 2],
    [4, 0],
  ])
  expect(rounded(curves.normalBand)).toEqual([
    ...[
      [0, 0],
      [0.6, 12],
      [1.2, 9.6],
      [2.4, 6],
      [3.6, 2.2],
      [4.8, 0],
    ],
    ...[
      [3.2, 0],
      [2.4, 1.4],
      [1.6, 4],
      [0.8, 6.4],
      [0.6, 8],
      [0, 0],
    ],
  ])
})

test.each([
  [{ sex: '1', age: 40, height: '170', weight: '70.5' }, man],
  [
    { sex: 1, age: 0, height: 70, weight: 8 },
    { sex: 1, age: 1, height: 70, weight: 8 },
  ],
  [
    { sex: 1, age: 40, height: 170, weight: 0 },
    { ...man, weight: 0 },
  ],
  [{ sex: 1, age: 40, weight: 70 }, undefined],
  [{ sex: 1, age: 40, height: 0, weight: 70 }, undefined],
  [{ sex: 1, age: '', height: 170, weight: 70 }, undefined],
  [undefined, undefined],
])('the contact %o is measured as %o', (record, person) => {
  expect(bodyOf(record)).toEqual(person)
})
