import { expect, test } from 'vitest'
import { trendsToClear, trendsToRead } from './news'

test('only some news belong to a single tribe when they are forgotten', () => {
  const names = 'trend_my_question,trend_tribe_health_advice'
  const [questions, advice] = names.split(',').map((trend_name) => ({ trend_name }))
  expect(trendsToRead(names, 7)).toEqual([
    { ...questions, tribe_id: 7 },
    { ...advice, tribe_id: 7 },
  ])
  expect(trendsToRead('trend_tree_talent')).toEqual([{ trend_name: 'trend_tree_talent' }])
  expect(trendsToClear(names, 7)).toEqual([{ ...questions, tribe_id: 7 }, advice])
  expect(trendsToClear(names)).toEqual([{ ...questions, tribe_id: 0 }, advice])
})
