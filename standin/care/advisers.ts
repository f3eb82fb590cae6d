import { localTime } from '../../src/platform/dates'
import type { Fields } from '../fields'
import { addPayment, newOrderNumber } from '../payments'
import type { State, User } from '../state'
import type { Bill } from './bills'
import { type Doctor, doctorRecord, doctors } from './doctors'

export type ServiceKeyword = 'health_advice' | 'report_advice'

/** So many days of guidance or readings of reports, for so much. */
export interface ServiceItem {
  id: number
  adviser: Adviser
  keyword: ServiceKeyword
  amount: number
  price: number
}

/** A doctor who leads a tribe and sells advice in it. */
export interface Adviser {
  tribeId: number
  title: string
  introduce: string
  doctor: Doctor
  isOfficial: boolean
  tags: string[]
  items: ServiceItem[]
  /** What users said of these services, the newest first. */
  reviews: Review[]
  /** Users who belong to the tribe, by their ids. */
  members: Set<number>
  /** What is new in the tribe since a member last looked. */
  news: number
  /** Members may write in it. */
  isOpen: boolean
  /** It belongs to a firm whose advisers see their members' reports. */
  isPartner: boolean
}

interface Review {
  user: { avatar: unknown; nickname: unknown }
  /** From 1 to 5 stars. */
  score: number
  time: Date
  content: string
  /** Ids of `reviewTags`. */
  tags: number[]
}

export const reviewTags = ['解答专业', '回复及时', '耐心细致', '建议实用', '态度亲切'].map((name, at) => ({
  id: at + 1,
  name,
}))

const authors = ['海边的风', '老周', '桂花树', '小满', '听雨']
const praise = [
  '报告里看不懂的指标都讲清楚了，还教我怎么练呼气。',
  '每天提醒我用药，两周下来夜里咳嗽少多了。',
  '回复很快，方案也适合老人。',
  '讲得仔细，就是有时要等半天。',
]
const DAY = 86_400_000

/** The first adviser has more than a page of them, the next ones fewer, the last one none. */
const sampleReviews = (adviser: number): Review[] =>
  Array.from({ length: [27, 8, 3, 1][adviser] ?? 0 }, (_, at) => ({
    user: { avatar: `images/headers/head${at}.png`, nickname: authors[at % authors.length] },
    score: 5 - (at % 3),
    time: new Date(Date.now() - (at + 1) * 2 * DAY),
    content: praise[at % praise.length]!,
    tags: [1 + (at % 5), 1 + ((at + 2) % 4)],
  }))

const offers: [keyword: ServiceKeyword, amount: number, price: number][] = [
  ['health_advice', 7, 49],
  ['health_advice', 30, 168],
  ['health_advice', 90, 399],
  ['report_advice', 1, 19.9],
  ['report_advice', 5, 88],
]

function newAdviser(doctor: Doctor, at: number, title: string, introduce: string, tags: string[]): Adviser {
  const adviser: Adviser = {
    tribeId: 301 + at,
    title,
    introduce,
    doctor,
    isOfficial: at === 4,
    tags,
    items: [],
    reviews: sampleReviews(at),
    members: new Set(),
    news: (at + 2) % 4,
    isOpen: at !== 2,
    isPartner: at === 2,
  }
  // The last one sells nothing yet, the one before only readings.
  const sold = at === 5 ? [] : at === 3 ? offers.slice(3) : offers
  adviser.items = sold.map(([keyword, amount, price], item) => ({
    id: adviser.tribeId * 10 + item,
    adviser,
    keyword,
    amount,
    price: price + at * 2,
  }))
  return adviser
}

const tribes: [title: string, introduce: string, ...tags: string[]][] = [
  ['自由呼吸部落', '和慢阻肺、哮喘朋友一起练呼吸、学用药，每周三晚上集中答疑。', '慢阻肺', '哮喘'],
  ['肺康复训练营', '从呼吸肌训练到日常活动，循序渐进地找回体力。', '肺康复', '术后康复'],
  ['儿童哮喘之家', '家长互助，医生定期讲解儿童哮喘的日常管理。', '儿童呼吸', '哮喘'],
  ['过敏克星', '花粉季、尘螨、宠物：一起弄清楚您对什么过敏。', '过敏性鼻炎'],
  ['Ombrix官方部落', '训练器的使用方法、活动通知和专家讲座。', '肺康复', '运动健身'],
  ['戒烟同行', '戒烟的第一百天，有人陪您一起数。', '戒烟'],
]

/** What tribes are about, and what new users are asked to choose from. Their ids count from 1. */
export const tribeTags = [
  '哮喘',
  '慢阻肺',
  '肺康复',
  '过敏性鼻炎',
  '术后康复',
  '戒烟',
  '运动健身',
  '睡眠呼吸',
  '儿童呼吸',
]

interface Advice {
  advisers: Adviser[]
  orders: ServiceOrderEntry[]
  /** The newest first. */
  bills: Bill[]
}

/** Put to an adviser for a reward. */
export interface PaidQuestion {
  adviser: Adviser
  price: number
  title: string
  text: string
  /** Paths of pictures, joined by commas. */
  images: string
}

/** Something ordered from an adviser. */
export interface ServiceOrderEntry {
  orderNo: string
  user: User
  item: ServiceItem | PaidQuestion
  /** 0 to be paid, 1 paid, 4 over, 5 paid back, 7 cancelled. */
  state: 0 | 1 | 4 | 5 | 7
  created: Date
  paid?: Date
  payType?: string
  bill?: Bill
  /** What begins once it's paid. */
  open: (order: ServiceOrderEntry) => void
}

const kept = new WeakMap<State, Advice>()

export function adviceOf(state: State): Advice {
  const advice = kept.get(state) ?? {
    advisers: tribes.map(([title, introduce, ...tags], at) =>
      newAdviser(doctors[at]!, at, title, introduce, tags),
    ),
    orders: [],
    bills: [],
  }
  kept.set(state, advice)
  return advice
}

export const adviserBy = (state: State, doctorId: unknown) =>
  adviceOf(state).advisers.find(({ doctor }) => doctor.userId === Number(doctorId))

export const tribeBy = (state: State, tribeId: unknown) =>
  adviceOf(state).advisers.find((adviser) => adviser.tribeId === Number(tribeId))

export const itemBy = (state: State, id: unknown) =>
  adviceOf(state)
    .advisers.flatMap(({ items }) => items)
    .find((item) => item.id === Number(id))

const PATIENCE = 30 * 60_000

export const payableUntil = ({ created }: ServiceOrderEntry) => created.getTime() + PATIENCE

/** Orders a service or a question. */
export function order(
  state: State,
  user: User,
  item: ServiceOrderEntry['item'],
  open: ServiceOrderEntry['open'] = () => {},
) {
  const ordered: ServiceOrderEntry = {
    orderNo: newOrderNumber(state),
    user,
    item,
    state: 0,
    created: new Date(),
    open,
  }
  adviceOf(state).orders.unshift(ordered)
  addPayment(state, ordered.orderNo, {
    title: 'keyword' in item ? `${item.adviser.doctor.name}顾问的服务` : '悬赏提问',
    amount: item.price,
    isOpen: () => ordered.state === 0 && Date.now() < payableUntil(ordered),
    pay: (payType) => {
      Object.assign(ordered, { state: 1, paid: new Date(), payType })
      ordered.open(ordered)
    },
  })
  return ordered
}

/** The tribe as lists and pages read it. */
export function tribeRecord(
  { tribeId, doctor, members, tags, items, ...tribe }: Adviser,
  user?: Pick<User, 'id'>,
): Fields {
  const record = doctorRecord(doctor)
  return {
    id: tribeId,
    title: tribe.title,
    introduce: tribe.introduce,
    doctor_id: doctor.userId,
    is_official: tribe.isOfficial ? 1 : 0,
    is_member: user && members.has(user.id) ? 1 : 0,
    member_count: 180 + (tribeId - 300) ** 2 * 37 + members.size,
    speak_rule: tribe.isOpen ? 2 : 1,
    service_status: items.length ? 1 : 2,
    popup_name: tribe.isPartner ? 'partner' : '',
    welcome: { name: `${doctor.name}医生`, content: `欢迎来到${tribe.title}！有问题随时问我。`, img: null },
    service_times: 60 + (tribeId % 10) * 31,
    service_score: (4.9 - (tribeId % 5) / 10).toFixed(1),
    service_price: items.length ? Math.min(...items.map(({ price }) => price)) : 0,
    trend_count: tribe.news,
    tags: tags.map((name, at) => {
      const id = tribeTags.indexOf(name) + 1
      return { id: at + 1, tag_id: id, type: 1, tribeTags: { id, name } }
    }),
    doctor: record,
    user: record.users,
  }
}

export function itemRecord({ id, adviser, keyword, amount, price }: ServiceItem): Fields {
  const isReading = keyword === 'report_advice'
  return {
    id,
    tribe_item_id: id,
    tribe_id: adviser.tribeId,
    title: isReading ? '报告解读' : '健康指导',
    keyword,
    price: price.toFixed(2),
    total_int: String(amount),
    total_int_unit: isReading ? '次' : '天',
    validity_years: isReading ? '1年' : null,
  }
}

export const timeText = (moment?: Date) => (moment ? localTime(moment) : '')
