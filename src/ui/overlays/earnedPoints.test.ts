import { expect, test } from 'vitest'
import { earnedPoints } from './earnedPoints'

test.each([
  [{ task_jifen: 5, jifen: 2 }, 0, ['5 任务完成 0', '2 点赞完成 2']],
  [{ task_jifen: 5, jifen: 2 }, 2, ['5 任务完成 2', '2 点赞完成 4']],
  [{ jifen: 2 }, 2, ['2 点赞完成 2']],
  [{ task_jifen: 0, jifen: 2 }, 0, ['2 点赞完成 2']],
  [[], 0, []],
  [null, 0, []],
])('%j earns, after %i s, %j', (data, wait, rewards) => {
  const texts = earnedPoints(data, '点赞完成', wait).map(
    ({ amount, subtitle, delaySeconds }) => `${amount} ${subtitle} ${delaySeconds}`,
  )
  expect(texts).toEqual(rewards)
})
