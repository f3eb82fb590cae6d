import { changeBeans } from '../beans'
import type { Fields } from '../fields'
import type { User } from '../state'

/** By `option` the app finds the page on which the task is done. */
const named = [
  { option: '连续训练天数', describe: '完成一次呼吸训练', num: 1, reward: 5, type: 2 },
  { option: '浏览呼吸豆商城', describe: '逛逛呼吸精选', num: 1, reward: 5, type: 1 },
  { option: '点赞文章', describe: '为3篇文章点赞', num: 3, reward: 6, type: 1 },
  { option: '评论文章', describe: '评论一篇文章', num: 1, reward: 3, type: 1 },
  { option: '收藏文章', describe: '收藏一篇文章', num: 1, reward: 2, type: 1 },
  { option: '浏览商城', describe: '逛逛呼吸商城', num: 1, reward: 2, type: 1 },
  { option: '加入部落', describe: '加入一个部落', num: 1, reward: 2, type: 1 },
  { option: '部落提问', describe: '向部落的医生提问', num: 1, reward: 8, type: 2 },
  { option: '发文章', describe: '发布一篇文章', num: 1, reward: 5, type: 2 },
  { option: '关注用户', describe: '关注2位用户', num: 2, reward: 4, type: 1 },
] as const

type TaskOption = (typeof named)[number]['option']

const kept = new WeakMap<User, Map<TaskOption, number>>()

function timesOf(user: User): Map<TaskOption, number> {
  const times = kept.get(user) ?? new Map<TaskOption, number>()
  kept.set(user, times)
  return times
}

/** What there is to do, and how far the user has got. */
export const tasksOf = (user: User) =>
  named.map((task, at) => {
    const times = timesOf(user).get(task.option) ?? 0
    return { ...task, id: at + 1, times, isDone: times === task.num }
  })

/** Counts what the user has just done. A task pays once, when it's complete; the answer to the app then says how much. */
export function taskDone(user: User, option: TaskOption, time?: Date): Fields {
  const { describe, num, reward, times, isDone } = tasksOf(user).find((task) => task.option === option)!
  if (isDone) return {}
  timesOf(user).set(option, times + 1)
  if (times + 1 < num) return {}
  changeBeans(user, reward, describe, true, time)
  return { task_jifen: reward }
}
