import { type ApiResult, asObject, recordsOf } from '../../api'
import { looseNumber, record, textForm, toNumber } from '../../api/read'
import { dateOf } from '../../platform/dates'

const SentDay = record({
  date: textForm.from('plan_date_date').required(),
  points: looseNumber.from('jifen').or(0),
  is_rewards: looseNumber.or(0),
  /** In percent. */
  completion: looseNumber.or(0),
  text: textForm.from('day_text').or(''),
  is_now: looseNumber.or(0),
})

/** The days around today, and how much of one must be done for its reward. */
export function readPlanWeek(reply: ApiResult) {
  const days = recordsOf(reply, SentDay)
  const today = days.findIndex(({ is_now }) => is_now === 1)
  return {
    threshold: toNumber(asObject(reply.data)?.finished) ?? 60,
    days: days.map(({ date, points, completion, text, is_rewards }, at) => ({
      date: dateOf(date),
      points,
      completion,
      text,
      isRewarded: is_rewards !== 0,
      isAhead: today >= 0 && at > today,
    })),
  }
}
export type PlanWeek = ReturnType<typeof readPlanWeek>
export type PlanDay = PlanWeek['days'][number]
