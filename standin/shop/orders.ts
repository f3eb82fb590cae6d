/*
 * Keeps the shop's orders, for money or for beans, and moves them through their states. addOrder
 * puts one live object into the shop's list and into a case; paying, shipping, cancelling and the
 * clock then change that object in place. What the shop can do is built by acts from the current
 * state, so code that picks a deed by name must first bring the order into a state that offers it.
 * This module and returns.ts import each other, which works because they use those imports only
 * inside functions.
 */
import { localTime } from '../../src/platform/dates'
import { changeBeans } from '../beans'
import { timeText } from '../care/advisers'
import type { Fields } from '../fields'
import { type Deed, soon } from '../otherSide'
import { addPayment, newOrderNumber } from '../payments'
import type { State, User } from '../state'
import { beansFor, orderedProductRecord, type PointsItem, type Product, pointsRecord } from './catalogue'
import type { Coupon } from './coupons'
import { priceOf } from './price'
import { nameOfRegion } from './regions'
import { type ReturnCase, returnActs } from './returns'
import { type Address, shopOf } from './shop'

const MINUTE = 60_000
const PATIENCE = 30 * MINUTE

export interface OrderLine {
  id: number
  count: number
  /** In yuan, or in beans. */
  price: number
  /**
   * Goods orders fill product, bean orders fill points; readers take whichever is there.
   */
  product?: Product
  points?: PointsItem
  isReviewed?: boolean
  invoice: '申请开票' | '开票中' | '已开票'
  /** What was asked for after the sale. */
  application?: ReturnCase
}

export interface ShopOrderEntry {
  orderNo: string
  id: number
  user: User
  lines: OrderLine[]
  address?: Address
  /** 0 to be paid, 1 to be shipped, 2 on its way, 4 done, 5 cancelled. */
  state: 0 | 1 | 2 | 4 | 5
  created: Date
  paid?: Date
  payType?: string
  /**
   * Before discounts, while final is after them; both are beans if isForBeans is set, otherwise
   * yuan.
   */
  total: number
  final: number
  isForBeans: boolean
  /** The parcel's number. */
  parcel?: string
  /** That the user wants their money back, and how that is going. */
  cancellation?: { steps: Fields[]; contacts: string; tel: string; isAccepted?: boolean }
}

const payableUntil = ({ created }: ShopOrderEntry) => created.getTime() + PATIENCE
/**
 * The clock counts as well as the state, because an unpaid order keeps state 0 after its 30
 * minutes until endInTime is called.
 */
const isOpen = (order: ShopOrderEntry) => order.state === 0 && Date.now() < payableUntil(order)

/** Nobody can pay any more. */
export function endInTime(order: ShopOrderEntry) {
  if (order.state === 0 && !isOpen(order)) order.state = 5
}

interface NewOrder {
  goods: { product: Product; count: number }[]
  address?: Address
  coupon?: Coupon
}

/** Orders goods for money. What costs nothing is paid at once. */
export function orderGoods(state: State, user: User, { goods, address, coupon }: NewOrder): ShopOrderEntry {
  // Has to run before the coupon is marked as used, since priceOf ignores a used one.
  const { original, final, finals } = priceOf(goods, coupon)
  if (coupon) coupon.isUsed = true
  // finals follows the order of goods and holds the whole line's share, so dividing by count gives
  // the price of one piece. Two pieces of 60 yuan with the coupon of 5 off per 100 cost 115, which
  // makes 57.5 each.
  const order = addOrder(state, {
    user,
    address,
    total: original,
    final,
    isForBeans: false,
    lines: goods.map(({ product, count }, at) => ({
      id: state.nextId(),
      count,
      price: finals[at]! / count,
      product,
      invoice: '申请开票',
    })),
  })
  // The state must be 1 before shipSoon runs: it takes 发货 from acts at once, and an unpaid order
  // has no such deed.
  const pay = (payType: string) => {
    Object.assign(order, { state: 1, paid: new Date(), payType })
    shipSoon(state, order)
  }
  addPayment(state, order.orderNo, {
    title: goods.map(({ product }) => product.title).join('、'),
    amount: final,
    // Passed as a function so that it can tell later whether the order has been paid or has
    // expired meanwhile.
    isOpen: () => isOpen(order),
    pay,
  })
  if (final === 0) pay('优惠券')
  return order
}

/** Orders something for beans, or a prize. What isn't shipped is there at once. */
export function orderPoints(state: State, user: User, item: PointsItem, address?: Address): ShopOrderEntry {
  const price = beansFor(item)
  const order = addOrder(state, {
    user,
    address: item.type === 1 ? address : undefined,
    total: price,
    final: price,
    isForBeans: true,
    lines: [{ id: state.nextId(), count: 1, price, points: item, invoice: '申请开票' }],
  })
  // Items of type 1 wait for shipping; the others are done right away and get no parcel.
  Object.assign(order, { state: item.type === 1 ? 1 : 4, paid: new Date(), payType: '呼吸豆' })
  if (item.type === 1) shipSoon(state, order)
  return order
}

function addOrder(
  state: State,
  known: Pick<ShopOrderEntry, 'user' | 'address' | 'total' | 'final' | 'isForBeans' | 'lines'>,
): ShopOrderEntry {
  const orderNo = newOrderNumber(state)
  const order: ShopOrderEntry = { orderNo, id: state.nextId(), state: 0, created: new Date(), ...known }
  shopOf(state).orders.unshift(order)
  state.cases.unshift({
    id: orderNo,
    title: titleOf(order),
    // Built anew on each call, so the deeds follow the order's state. The two sets share no name,
    // so neither hides a deed of the other.
    acts: () => ({ ...acts(state, order), ...returnActs(state, order) }),
  })
  return order
}

/** What is in it. */
const titleOf = ({ lines }: ShopOrderEntry) =>
  lines.map(({ product, points }) => (product ?? points)?.title).join('、')

const isToBeShipped = ({ state, cancellation }: ShopOrderEntry) =>
  state === 1 && (!cancellation || cancellation.isAccepted === false)

/** Left alone, the shop ships what is paid. */
const shipSoon = (state: State, order: ShopOrderEntry) =>
  soon(state, 8, () => isToBeShipped(order), acts(state, order).发货!(''))

/** What the shop can do about an order now. */
function acts(state: State, order: ShopOrderEntry): Record<string, (text: string) => Deed> {
  // Returns a maker of the deed: calling that only describes what would happen, and the order
  // changes when do is run.
  const deed = (title: string, subtype: number, act: () => void) => (): Deed => ({
    user: order.user,
    title,
    content: titleOf(order),
    about: [3, subtype],
    do: act,
  })
  const { cancellation } = order
  if (order.state === 0)
    return {
      付款超时: deed('订单超时未付款，已取消', 1, () => {
        // Moves the start back by 31 minutes, so endInTime finds the 30 minutes over and sets
        // state 5.
        order.created = new Date(Date.now() - PATIENCE - MINUTE)
        endInTime(order)
      }),
    }
  // undefined means that the request has no answer yet, and 发货 isn't offered meanwhile. After a
  // refusal isAccepted is false and a paid order can be shipped again.
  if (cancellation && cancellation.isAccepted === undefined)
    return {
      同意取消: deed('订单已取消，费用将原路退回', 1, () => {
        acceptCancellation(order)
        if (order.isForBeans) changeBeans(order.user, order.final, '订单取消退回')
      }),
      拒绝取消: deed('订单未能取消', 1, () => {
        cancellation.isAccepted = false
      }),
    }
  if (isToBeShipped(order))
    return {
      发货: deed('订单已发货', 2, () => {
        Object.assign(order, { state: 2, parcel: `SF${1_300_000_000 + state.nextId()}` })
      }),
    }
  return {}
}

function acceptCancellation(order: ShopOrderEntry) {
  const { steps } = order.cancellation!
  steps.push(
    { create_time: localTime(new Date()), title: '审核通过', content: '商家已同意取消订单' },
    {
      create_time: localTime(new Date()),
      title: '退款成功',
      content: '款项已原路退回',
      tkjd: '3',
      money: order.final.toFixed(2),
    },
  )
  order.cancellation!.isAccepted = true
  order.state = 5
}

/** The user asks for their money back. */
export function askToCancel(
  state: State,
  order: ShopOrderEntry,
  reason: string,
  contacts: string,
  tel: string,
) {
  const time = localTime(new Date())
  const step = { create_time: time, title: '提交申请', content: '您的取消申请已提交', jd_time: time, reason }
  // Must be stored before acts is asked below, which offers 同意取消 only while a request is
  // unanswered. The order must not be in state 0 either, because there acts offers nothing but
  // 付款超时.
  order.cancellation = { steps: [step], contacts, tel }
  // Turns false once the shop has answered either way, so that consent doesn't follow a refusal.
  const isOpen = () => order.cancellation !== undefined && order.cancellation.isAccepted === undefined
  soon(state, 60, isOpen, acts(state, order).同意取消!(''))
}

/**
 * Somebody else's order number finds nothing. orderNo may also come as a number, since it is
 * compared as a string.
 */
export const orderBy = (state: State, user: User, orderNo: unknown) =>
  shopOf(state).orders.find((order) => order.user === user && order.orderNo === String(orderNo))

/**
 * -1 is cancelled, 1 is waiting for an answer, and 0 is everything else, a refused request
 * included.
 */
const cancelMark = ({ state, cancellation }: ShopOrderEntry) => {
  if (state === 5) return -1
  return cancellation && cancellation.isAccepted === undefined ? 1 : 0
}

/** The list and the order's own page read the same record. */
export function shopOrderRecord(order: ShopOrderEntry): Fields {
  // Comes before the fields are taken out, or the record would still show state 0 for an order
  // whose time is up.
  endInTime(order)
  const { orderNo, id, user, lines, address, state, created, paid, payType, total, final, isForBeans } = order
  // Started minutes are dropped and the result stays at 0 or above: 24.9 minutes left read as 24.
  const minutes = Math.max(0, Math.floor((payableUntil(order) - Date.now()) / MINUTE))
  return {
    id,
    order_no: orderNo,
    user_id: user.id,
    state,
    cancel: cancelMark(order),
    order_type: isForBeans ? 4 : 1,
    price: final,
    pricedetail: {
      total: total.toFixed(2),
      final: isForBeans ? String(final) : final.toFixed(2),
      preferential: Math.round((total - final) * 100) / 100,
    },
    post_date: timeText(created),
    pay_date: timeText(paid),
    pay_type: payType ?? '未支付',
    endtime: state === 0 ? `0小时${minutes}分钟` : '0',
    endtime_sign: state === 2 ? '6天23小时' : '0',
    logistics_button: order.parcel ? 1 : 0,
    iscomment: lines.every(({ isReviewed }) => isReviewed) ? 1 : 0,
    address: address && orderedAddress(address),
    express: order.parcel && {
      company: '顺丰速运',
      exp_no: order.parcel,
      kdbianma: { id: 1, gongsi: '顺丰速运', bianma: 'shunfeng' },
    },
    orederitems: lines.map((line) => lineRecord(order, line)),
  }
}

export function lineRecord({ orderNo, isForBeans }: ShopOrderEntry, line: OrderLine): Fields {
  const { id, count, price, product, points, isReviewed } = line
  return {
    id,
    order_no: orderNo,
    product_id: (product ?? points)?.id,
    price,
    count,
    iscomment: isReviewed ? 1 : 0,
    service_no: line.application?.serviceNo,
    ...(isForBeans
      ? { veridazaVirtualItem: points && pointsRecord(points), card: points?.type === 3 ? cardOf(id) : null }
      : { veridazaItem: product && orderedProductRecord(product) }),
  }
}

/**
 * Derived from the line's id alone, so reading the record again shows the same card.
 */
const cardOf = (id: number) => ({ id, number: `88${id}20261`, password: `OMB${id}` })

const orderedAddress = (address: Address): Fields => ({
  ...address,
  veridazaProvince: { province_id: address.province, province: nameOfRegion(address.province) },
  veridazaCity: { city_id: address.city, city: nameOfRegion(address.city) },
  veridazaArea: { area_id: address.area, area: nameOfRegion(address.area) },
})
