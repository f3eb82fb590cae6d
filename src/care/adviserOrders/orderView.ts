import { type AdviserServiceKind, adviserServiceWith } from '../adviserServices'
import type { AdviserServiceOrder } from './AdviserServiceOrder'

const QUESTION = 3

const titles: Record<number, string> = { 0: '待付款', 1: '已完成', 4: '已完成', 5: '已退款' }

const kinds: Record<AdviserServiceKind, string> = {
  healthAdvice: '健康指导服务',
  reportReading: '报告解答咨询',
}

/** What the pages tell of an order, and what the user can do about it. */
interface OrderView {
  title: string
  isQuestion: boolean
  kind: string
  /** Of an unpaid one. The time left stands between the two parts. */
  hint?: readonly [before: string, after?: string]
  mayPay: boolean
  mayCancel: boolean
  mayDelete: boolean
  /** The talk in which the adviser serves. */
  chat?: AdviserServiceKind
}

export const isPaid = ({ state }: AdviserServiceOrder) => state === 1 || state === 4

/** What an order costs, in yuan. */
export function amountDue({ order_type, price, question }: AdviserServiceOrder): number | undefined {
  return order_type === QUESTION ? (question?.reward ?? price) : price
}

export function orderView(order: AdviserServiceOrder): OrderView {
  const { state = -1, order_type, endtime, tribe } = order
  const isUnpaid = state === 0
  const isQuestion = order_type === QUESTION
  const service = adviserServiceWith('orderType', order_type)
  return {
    title: titles[state] ?? '又多了新朋友',
    isQuestion,
    kind: service ? kinds[service] : '未知类型',
    hint: isUnpaid ? hintOf(order, isQuestion) : undefined,
    mayPay: isUnpaid && endtime !== '0',
    mayCancel: isUnpaid,
    mayDelete: !isUnpaid && !isPaid(order),
    chat: isPaid(order) && tribe?.doctor_id ? service : undefined,
  }
}

function hintOf({ endtime, payableUntil }: AdviserServiceOrder, isQuestion: boolean): OrderView['hint'] {
  if (endtime === '0') return ['订单已超过支付时间，订单已过期']
  if (!payableUntil) return ['请尽快支付']
  return ['此订单将于', `后过期，${isQuestion ? '过期后提问将删除，' : ''}请尽快支付`]
}
