import type { Fields } from '../fields'
import { type Deed, soon } from '../otherSide'
import type { State, User } from '../state'
import { type Adviser, adviceOf, type ServiceItem, type ServiceKeyword, timeText } from './advisers'
import {
  aboutTalk,
  answer,
  answersIn,
  MessageType,
  openTalk,
  sessionRecord,
  type Talk,
  talksOf,
  unreadIn,
} from './talks'

/** The kind of talk in which each service is given. */
export const talkTypes = { health_advice: 8, report_advice: 9 } as const

/** A service that a user has bought from an adviser. */
export interface Bill {
  id: number
  user: User
  adviser: Adviser
  keyword: ServiceKeyword
  /** 1 while the adviser looks at the request, 2 while it runs, 3 once it's over, 5 while it's being ended. */
  status: 1 | 2 | 3 | 5
  /** Days bought, or readings left. */
  amount: number
  /** Readings that were answered. */
  served: number
  examineUntil?: Date
  answerUntil?: Date
  endsAt?: Date
  /** Of guidance, or of the reading that runs. */
  talk?: Talk
}

const HOUR = 3_600_000
const DAY = 24 * HOUR
const inTime = (milliseconds: number) => new Date(Date.now() + milliseconds)
const isOver = (deadline?: Date) => deadline !== undefined && deadline.getTime() <= Date.now()

export const billBy = (state: State, id: unknown) =>
  adviceOf(state).bills.find((bill) => bill.id === Number(id))

/** What the user has of a service, or had last. */
export function latestBill(state: State, user: User, doctorId: unknown, keyword: ServiceKeyword) {
  const bill = adviceOf(state).bills.find(
    (one) => one.user === user && one.adviser.doctor.userId === Number(doctorId) && one.keyword === keyword,
  )
  if (bill) keepDeadlines(state, bill)
  return bill
}

/** What begins with a paid order. Readings are added to those that are left; guidance is looked at first. */
export function openBill(state: State, user: User, { adviser, keyword, amount }: ServiceItem): Bill {
  const earlier = latestBill(state, user, adviser.doctor.userId, keyword)
  if (earlier && earlier.status !== 3 && keyword === 'report_advice') {
    earlier.amount += amount
    return earlier
  }
  const bill: Bill = { id: state.nextId(), user, adviser, keyword, status: 2, amount, served: 0 }
  adviceOf(state).bills.unshift(bill)
  state.cases.unshift({
    id: `bill-${bill.id}`,
    title: `${keyword === 'report_advice' ? '报告解读' : '健康指导'} ${adviser.doctor.name}`,
    acts: () => actsOf(state, bill),
  })
  if (keyword === 'health_advice') {
    Object.assign(bill, { status: 1, examineUntil: inTime(DAY) })
    soon(state, 8, () => bill.status === 1, deeds(state, bill).pass())
  }
  return bill
}

/** Uses one of the readings. */
export function beginReading(state: State, bill: Bill): void {
  bill.amount -= 1
  bill.answerUntil = inTime(DAY)
  bill.endsAt = inTime(2 * DAY)
  bill.talk = beginTalk(state, bill)
}

function beginTalk(state: State, bill: Bill): Talk {
  const talk = openTalk(state, bill.user, talkTypes[bill.keyword], bill.adviser.doctor, () => {
    keepDeadlines(state, bill)
    return bill.talk === talk && bill.status !== 3
  })
  return talk
}

/** A refund needs the adviser's consent once the service runs. */
export function leave(state: State, bill: Bill, wantsRefund: boolean): void {
  if (bill.status === 1) payBack(state, bill)
  else if (wantsRefund) {
    bill.status = 5
    soon(state, 20, () => bill.status === 5, deeds(state, bill).agree())
  } else bill.status = 3
}

function payBack(state: State, bill: Bill) {
  bill.status = 3
  const order = adviceOf(state).orders.find((one) => one.bill === bill)
  if (order) order.state = 5
}

const waitsForAnswer = ({ keyword, talk }: Bill) =>
  keyword === 'report_advice' && talk !== undefined && answersIn(talk) === 0

function endReading(bill: Bill) {
  Object.assign(bill, { talk: undefined, answerUntil: undefined, endsAt: undefined })
}

/** Whatever had to happen by now has happened. */
function keepDeadlines(state: State, bill: Bill): void {
  if (bill.status === 1 && isOver(bill.examineUntil)) payBack(state, bill)
  if (waitsForAnswer(bill) && isOver(bill.answerUntil)) {
    bill.amount += 1
    endReading(bill)
  }
  if (!isOver(bill.endsAt)) return
  if (bill.keyword === 'health_advice') bill.status = 3
  else {
    bill.served += 1
    endReading(bill)
  }
}

function deeds(state: State, bill: Bill) {
  const { doctor } = bill.adviser
  const deed = (content: string, run: () => void) => (): Deed => ({
    user: bill.user,
    title: `${doctor.name}顾问`,
    content,
    about: aboutTalk({ type: talkTypes[bill.keyword], doctor }),
    continues: true,
    do: run,
  })
  return {
    pass: deed('通过了您的健康指导申请，现在可以开始咨询了。', () => {
      Object.assign(bill, { status: 2, examineUntil: undefined, endsAt: inTime(bill.amount * DAY) })
      bill.talk = beginTalk(state, bill)
      const content = '您好，我是您的健康顾问。平时的症状、用药和训练，都可以在这里告诉我。'
      answer(state, bill.talk, { message_type: MessageType.text, content }).do()
    }),
    refuse: deed('未能通过您的健康指导申请，费用将原路退回。', () => payBack(state, bill)),
    agree: deed('已同意退款，费用将原路退回。', () => payBack(state, bill)),
    end: deed('服务已结束，感谢您的信任。', () => {
      bill.endsAt = new Date()
    }),
    /** Nobody has looked at the request, or answered the report, until it was too late. */
    miss:
      bill.status === 1
        ? deed('没能及时处理您的申请，费用将原路退回。', () => {
            bill.examineUntil = new Date()
          })
        : deed('没能及时解读您的报告，次数已返还。', () => {
            bill.answerUntil = new Date()
          }),
  }
}

/** What the adviser can do about it now, besides writing. */
function actsOf(state: State, bill: Bill): Record<string, () => Deed> {
  keepDeadlines(state, bill)
  const { pass, refuse, agree, end, miss } = deeds(state, bill)
  if (bill.status === 1) return { 开通: pass, 拒绝: refuse, 超时: miss }
  if (bill.status === 5) return { 同意退款: agree }
  if (waitsForAnswer(bill)) return { 超时: miss }
  return bill.status === 2 && bill.talk ? { 结束: end } : {}
}

const hasComplained = (state: State, { id }: Bill) =>
  talksOf(state).some(({ messages }) =>
    messages.some(
      ({ content }) => content.message_type === MessageType.complaint && Number(content.service_id) === id,
    ),
  )

export function billRecord(state: State, bill: Bill): Fields {
  const isReading = bill.keyword === 'report_advice'
  return {
    id: bill.id,
    doctor_id: bill.adviser.doctor.userId,
    user_id: bill.user.id,
    tribe_id: bill.adviser.tribeId,
    status: bill.status,
    days: isReading ? null : String(bill.amount),
    remain_times: isReading ? bill.amount : 0,
    examine_time: timeText(bill.examineUntil),
    response_time: timeText(bill.answerUntil),
    end_time: timeText(bill.endsAt),
    is_refund: isReading ? 0 : 1,
    complaint_user: hasComplained(state, bill) ? 1 : 0,
    session: bill.talk ? sessionRecord(bill.talk) : null,
  }
}

/** What the user has with the adviser, as the list of all bought services tells it. */
export function standingRecord(bill: Bill): Fields {
  const isReading = bill.keyword === 'report_advice'
  const daysLeft = Math.ceil(((bill.endsAt?.getTime() ?? Date.now()) - Date.now()) / DAY)
  return {
    tribe_id: bill.adviser.tribeId,
    tribe_title: bill.adviser.title,
    avatar: bill.adviser.doctor.avatar,
    tribe_bill_status: bill.status,
    served_times: isReading ? bill.served : null,
    remain_times: isReading ? bill.amount : null,
    served_days: isReading ? null : bill.amount - daysLeft,
    remain_days: isReading ? null : daysLeft,
    trend: 0,
    doctor_id: bill.adviser.doctor.userId,
  }
}

/** Lists of tribes number a bill's states in their own way: 2 applied for, 4 running, 10 locked. */
const tribeListStates = { 1: 2, 2: 4, 5: 10 }

/** What the user has of a tribe's service, as those lists tell it. */
export function tribeListBill(state: State, user: User, { doctor }: Adviser, keyword: ServiceKeyword) {
  const bill = latestBill(state, user, doctor.userId, keyword)
  if (!bill || bill.status === 3) return null
  return {
    ...billRecord(state, bill),
    status: tribeListStates[bill.status],
    endtime: bill.endsAt ? Math.round((bill.endsAt.getTime() - Date.now()) / 1000) : 0,
    session: { unread_user: unreadIn(state, user, talkTypes[keyword], doctor.userId) },
  }
}

/** Guidance that has been running for a while, and readings of which some are left. */
export function addSampleBills(state: State, user: User): void {
  const [reader, guide] = adviceOf(state).advisers
  const guidance = openBill(state, user, guide!.items.find(({ amount }) => amount === 30)!)
  deeds(state, guidance).pass().do()
  guidance.endsAt = inTime(12.5 * DAY)

  const readings = openBill(state, user, reader!.items.find(({ amount }) => amount === 5)!)
  Object.assign(readings, { amount: 3, served: 2 })
}
