import { type ApiResult, asObject } from '../../api'
import { toNumber } from '../../api/read'
import { type PointsReward, showPointsRewardToast } from './pointsReward'

const APART = 2

/**
 * The beans that an answer tells of: first those for a task of the day, then those for what was done, which `label` names.
 * `wait` is how many seconds the first of them holds back.
 */
export function earnedPoints(
  data: unknown,
  label: string,
  wait: number,
): (PointsReward & { delaySeconds: number })[] {
  const { task_jifen, jifen } = asObject(data) ?? {}
  return [
    { points: task_jifen, subtitle: '任务完成', delaySeconds: wait },
    { points: jifen, subtitle: label, delaySeconds: task_jifen == null ? wait : wait + APART },
  ].flatMap(({ points, ...reward }) => {
    const amount = toNumber(points)
    return amount ? [{ amount, ...reward }] : []
  })
}

export function showEarnedPoints({ data }: Pick<ApiResult, 'data'>, label: string, wait = 0) {
  for (const { amount, subtitle, delaySeconds } of earnedPoints(data, label, wait)) {
    showPointsRewardToast(amount, subtitle, delaySeconds)
  }
}
