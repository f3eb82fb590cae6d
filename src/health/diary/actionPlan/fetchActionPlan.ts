import { apiGet } from '../../../api'
import type { RequestOptions } from '../../../api/request'
import { ActionPlan } from './actionPlanRecords'

/** The plan that holds on a day, with the doses taken of it. Somebody without one has an empty answer. */
export async function fetchActionPlan(jzrid: number, date: string, options?: RequestOptions) {
  const query = { jzrid, date, plan_alert: 1 }
  const result = await apiGet('dudiraz/asthma-diary/actionplaninfo', query, options)
  const data = result.orThrow('出错了')
  return result.isEmpty ? undefined : ActionPlan.fromJson(data)
}
