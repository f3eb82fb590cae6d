import { expect, test } from 'vitest'
import { growthShare } from './growthShare'
import { MoneyTreeConfig } from './treeRecords'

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

test.each([
  [
    { breathe_count: '12', target_load: 12.5, title: 7 },
    { breathe_count: 12, target_load: 0, title: '' },
  ],
  [{ breathe_count: 12 }, { breathe_count: 12, level: 0 }],
])('a tree written as %j is read', (json, tree) => {
  expect(MoneyTreeConfig.fromJson({ ...json, profile: { tree_upgrade: 0 } })).toMatchObject(tree)
})

test.each([{}, { profile: {} }, { profile: { tree_upgrade: 0 }, breathe_count: 'many' }])(
  'a tree written as %j can’t be read',
  (json) => {
    expect(() => MoneyTreeConfig.fromJson(json)).toThrow()
  },
)
