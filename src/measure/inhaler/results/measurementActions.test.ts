import { expect, test } from 'vitest'
import { measurementActions } from './measurementActions'

/** How often each inhaler was inhaled from; a string where it needs no more. */
type Plan = readonly (number | string)[]

test.each<[Plan, number, string]>([
  [[1], 1, '完成 再来一次'],
  [['3'], 3, '完成'],
  [['3'], 4, '完成'],
  [[1, 0], 1, '切换装置 再来一次'],
  [['3', 0], 3, '切换装置'],
  [['1', 1], 1, '完成 再来一次'],
  [['1', '3'], 3, '完成'],
  // The patient looks at another inhaler than the last one.
  [['3', 1], 3, '完成'],
  [['1', '3'], 1, '完成'],
  [[2, 1], 2, '切换装置 再来一次'],
  [['1', 1, 0], 1, '切换装置 再来一次'],
  [['1', '1', 2], 2, '完成 再来一次'],
  [[4, '1', 4], 4, '完成'],
])('inhalations %j, of which %i are shown: %s', (inhalers, count, actions) => {
  const plan = inhalers.map((number) => ({
    plan: typeof number === 'string',
    list: Array(Number(number)).fill({}),
  }))
  expect(measurementActions(plan, count).join(' ')).toBe(actions)
})
