import { localDate } from '../../platform/dates'
import type { PlanDay } from './PlanDay'
import { type PlanRecord, PlanType } from './PlanRecord'

/** Types of tasks that are done at a time of day rather than so many times. */
const timed = new Set([2, 3])

/** What the card of a task says about the day. */
export function planProgressText(record: PlanRecord): string {
  const { daily_reminder_time: time = '', plan_complete_num: done = '', plan_should_num: due = '' } = record
  const { plan_type: type = 0, params } = record.setting ?? {}
  const unit = params?.unit ?? ''
  if (timed.has(type)) return time
  if (type === PlanType.countedTarget) return `${record.params?.target ?? ''}${unit}`
  return `${done}/${due}${unit}`
}

/** The daily targets to choose from. Where they begin at 1000 or above they are all thousands, counted from the first. */
export function targetValues(min: number, max: number): number[] {
  const [first, step, count] =
    min < 1000 ? [min, 1, max + 1 - min] : [1000, 1000, Math.floor((max + 1) / 1000 - min / 1000) + 1]
  return Array.from({ length: Math.max(0, count) }, (_, at) => first + at * step)
}

/** Whether the tasks of a day can be checked in now: today's in time, those of the day before late. */
export function checkInTime(day: string, now = new Date()): 'inTime' | 'late' | undefined {
  if (day === localDate(now)) return 'inTime'
  const yesterday = new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1)
  return day === localDate(yesterday) ? 'late' : undefined
}

/** What the strip says below a day, whose reward is collected on the next one. */
export function dayLabel(
  { date, isRewarded, isAhead, text }: PlanDay,
  selected: string,
  today: string,
): string {
  if (date === today) return '今日'
  return isRewarded || isAhead || date === selected ? text : '未领取'
}
