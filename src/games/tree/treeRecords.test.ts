import { expect, test } from 'vitest'
import { MoneyTreeConfig } from './treeRecords'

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
