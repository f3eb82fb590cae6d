import { changeBeans } from '../beans'
import { dayBefore } from '../days'
import type { State } from '../state'
import { winNext } from './draws'
import { taskDone } from './tasks'

const HOUR = 3_600_000

/** With the orders among the shop's samples. */
const history: [daysAgo: number, title: string, amount: number, isTask?: boolean][] = [
  [60, '购买智能呼吸训练器', 650],
  [50, '兑换视频会员月卡', -60],
  [45, '兑换商城满减券 满100减10', -80],
  [40, '兑换呼吸训练打卡本', -50],
  [32, '参加七天呼吸训练营', 400],
  [30, '抽奖', -10],
  [28, '邀请家人一起训练', 300],
  [21, '一周训练五天', 50, true],
  [14, '一周训练五天', 50, true],
  ...[13, 12, 11, 10, 9, 8].map((daysAgo): [number, string, number] => [daysAgo, '签到', 5]),
  [7, '一周训练五天', 50, true],
  [7, '签到', 5],
  [6, '发布文章', 10],
  [5, '发布文章', 10],
  [5, '提问', 2],
  [4, '提问', 2],
  [4, '提问', 2],
  ...[3, 2, 1].map((daysAgo): [number, string, number] => [daysAgo, '签到', 5]),
]

/** What the sample account has earned and spent, and a prize that waits for it. */
export function addSampleBeans(state: State): void {
  const user = state.users[0]!
  // Whom it follows stands among the samples of the community.
  for (let times = 0; times < 2; times++) taskDone(user, '关注用户', dayBefore(61))
  for (const [at, [daysAgo, title, amount, isTask]] of history.entries()) {
    const time = new Date(dayBefore(daysAgo).getTime() + 8 * HOUR + at * 97_000)
    changeBeans(user, amount, title, isTask, time)
  }
  winNext(state, user)
  Object.assign(user.profile, { qiandao: 3, luck_draw_remaining_times: 2 })
}
