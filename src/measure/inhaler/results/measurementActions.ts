import type { AssessedInhaler } from '../InhalerDevice'

/** An inhaler needs no more inhalations than these. */
export const ENOUGH = 3

/** The ways on from the details of one inhaler, of which so many inhalations are shown. The first is the main one. */
export function measurementActions(
  plan: readonly Pick<AssessedInhaler, 'plan' | 'list'>[],
  count: number,
): MeasurementAction[] {
  const last = plan[plan.length - 1]!
  const previous = plan[plan.length - 2]
  const canCompare = !previous || (previous.plan && !last.plan && last.list.length > 0)
  if (previous && last.list.length >= ENOUGH) return ['完成']
  const next = canCompare ? '完成' : '切换装置'
  return count >= ENOUGH ? [next] : [next, '再来一次']
}

export type MeasurementAction = '完成' | '切换装置' | '再来一次'
