import { backEndMoment } from '../../api'
import type { AdviserServiceKind } from '../adviserServices'
import { formatRemainingTime } from './remainingTime'
import type { ServiceBill } from './ServiceBill'

/** What can be done in place of writing. */
type ServiceAction = 'buy' | 'startReading' | 'sendReport'

/** What the chat of a bought service shows at one moment. */
export interface ServiceState {
  /** The patient may write; if not, `button` stands in place of the input. */
  mayTalk: boolean
  /** How much of the guidance is left. */
  rights?: { text: string; mayLeave: boolean }
  /** When the talk about a report ends. */
  end?: string
  /** Stands where the messages would be, when there are none and the patient may not write. */
  hint?: string
  /** Without an action it only tells how long the adviser still has. */
  button?: { text: string; action?: ServiceAction }
  /** The moment at which the back end changes the bill next. */
  deadline?: number
}

const REVIEWED = 1
const RUNNING = 2
const ENDING = 5

const isRunning = ({ status }: ServiceBill) => status === RUNNING || status === ENDING

/** A reading has begun that the adviser hasn't answered yet. */
export const waitsForAnswer = ({ session }: ServiceBill) => session?.message_count === 0

/** The adviser missed the time for an answer. The back end gives the reading back then, sooner or later. */
export function wentUnanswered(before: ServiceBill, fresh: ServiceBill, now = Date.now()): boolean {
  if (!isRunning(before) || !waitsForAnswer(before)) return false
  if (waitsForAnswer(fresh)) return (backEndMoment(before.response_time) ?? Infinity) <= now
  // One that was answered can be over as well by now, and then nothing came back.
  return !fresh.session && (fresh.remain_times ?? 0) > (before.remain_times ?? 0)
}

/** `hasUnsentReport`: the report for the reading that runs has yet to reach the adviser. */
export function serviceState(
  kind: AdviserServiceKind,
  bill: ServiceBill | undefined,
  { now = Date.now(), hasUnsentReport = false } = {},
): ServiceState {
  return kind === 'healthAdvice' ? guidance(bill, now) : reading(bill, now, hasUnsentReport)
}

function guidance(bill: ServiceBill | undefined, now: number): ServiceState {
  const closed = { mayTalk: false, hint: '点击【开通咨询服务】可咨询顾问' }
  if (!bill) return closed

  if (bill.status === REVIEWED) {
    return {
      mayTalk: false,
      hint: '请等待顾问审核',
      rights: { text: `权益剩余天数 ${bill.days ?? ''}天`, mayLeave: true },
      button: { text: `顾问审核倒计时: ${formatRemainingTime(bill.examine_time, { now })}` },
      deadline: backEndMoment(bill.examine_time),
    }
  }
  if (!isRunning(bill)) return { ...closed, button: { text: '开通咨询服务', action: 'buy' } }

  const daysLeft = formatRemainingTime(bill.end_time, { now, daysOnly: true })
  return {
    mayTalk: true,
    rights: { text: `权益剩余天数 ${daysLeft}`, mayLeave: bill.status === RUNNING },
    deadline: backEndMoment(bill.end_time),
  }
}

function reading(bill: ServiceBill | undefined, now: number, hasUnsentReport: boolean): ServiceState {
  const closed = { mayTalk: false, hint: '点击【报告解读】可咨询顾问' }
  if (!bill) return closed

  if (waitsForAnswer(bill)) {
    const countdown = { text: `应答倒计时: ${formatRemainingTime(bill.response_time, { now })}` }
    return {
      ...closed,
      button: hasUnsentReport ? { text: '报告未发送，点击重发', action: 'sendReport' } : countdown,
      deadline: isRunning(bill) ? backEndMoment(bill.response_time) : undefined,
    }
  }
  if (!bill.session || !isRunning(bill)) {
    const text = `报告解读（剩余次数${bill.remain_times ?? 0}）`
    return { ...closed, button: { text, action: 'startReading' } }
  }

  const end = backEndMoment(bill.end_time)
  const left = formatRemainingTime(bill.end_time, { now })
  return {
    mayTalk: true,
    end: end === undefined ? undefined : left ? `本次服务将在${left}后结束` : '本次服务已结束',
    deadline: end,
  }
}
