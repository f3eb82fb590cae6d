/*
 * Defines the kinds of coupon, makes a sample set of them and turns one into the record that the
 * app reads. A kind's apply does the arithmetic in cents, while params, main and introduce
 * describe the same offer for display, so a change to one needs the others to follow. priceOf asks
 * isForGoods first and calls apply only for coupons that pass.
 */
import { localDate } from '../../src/platform/dates'
import type { Fields } from '../fields'

const DAY = 86_400_000

interface CouponKind {
  type: 'discount' | 'cash' | 'minus' | 'perminus'
  title: string
  /** 1 everything, 2 the shop, 3 consultations, 4 quick ones. */
  scope: number
  params: Fields
  main: string
  introduce: string
  /** What is left of this amount of cents. */
  apply: (cents: number) => number
}

export interface Coupon extends CouponKind {
  id: number
  isUsed: boolean
}

const kinds: CouponKind[] = [
  {
    type: 'discount',
    title: '新春折扣券',
    scope: 2,
    params: { discount: 85, intro: '全场商品可用，不与其他优惠同享' },
    main: '8.5折',
    introduce: '全场可用',
    apply: (cents) => Math.round(cents * 0.85),
  },
  {
    type: 'cash',
    title: '会员现金券',
    scope: 1,
    params: { value: 50, intro: '商城和问诊均可使用，不找零' },
    main: '￥50',
    introduce: '无门槛',
    // Stops at 0, so a purchase of 30 yuan doesn't end at minus 20.
    apply: (cents) => Math.max(0, cents - 5000),
  },
  {
    type: 'minus',
    title: '阶梯满减券',
    scope: 2,
    params: {
      rule: { rule0: { total: '100', discount: '10' }, rule1: { total: '200', discount: '30' } },
      intro: '满100减10，满200减30',
    },
    main: '满200减30',
    introduce: '满100减10',
    // The higher step is tested first because 200 yuan also passes the test for 100. 25,000 cents
    // lose 3000 and leave 22,000; 9,999 stay as they are.
    apply: (cents) => cents - (cents >= 20_000 ? 3000 : cents >= 10_000 ? 1000 : 0),
  },
  {
    type: 'perminus',
    title: '每满立减券',
    scope: 2,
    params: { rule: { per: '100', minus: '5' }, intro: '每满100减5，上不封顶' },
    main: '减5',
    introduce: '每满100',
    // Only full hundreds of yuan count: 25,000 cents hold two, so 1000 come off and 24,000 are
    // left.
    apply: (cents) => cents - 500 * Math.floor(cents / 10_000),
  },
]

const consultations: CouponKind = {
  type: 'cash',
  title: '问诊立减券',
  scope: 3,
  params: { value: 20, intro: '图文、电话问诊可用' },
  main: '￥20',
  introduce: '仅问诊',
  apply: (cents) => cents,
}

/** One of each kind, and one that is used up. */
export const newCoupons = (nextId: () => number): Coupon[] =>
  [...kinds, consultations, kinds[0]!].map((kind, at) => ({ ...kind, id: nextId(), isUsed: at === 5 }))

/** Those that pay for goods. */
export const isForGoods = ({ scope, isUsed }: Coupon) => !isUsed && scope < 3

export function couponRecord(coupon: Coupon): Fields {
  const { id, type, title, scope, params, main, introduce, isUsed } = coupon
  // Counts days from now and sets the time to midnight. A used coupon ended yesterday, an unused
  // one has 60 days to go.
  const date = (days: number) => `${localDate(new Date(Date.now() + days * DAY))} 00:00:00`
  return {
    id,
    main_title: main,
    introduce,
    coupon_id: id % 100,
    count: 1,
    state: isUsed ? 1 : 0,
    couponFind: {
      id: id % 100,
      title,
      type,
      use: isUsed ? 0 : 1,
      scope,
      publish_up: date(-30),
      publish_down: date(isUsed ? -1 : 60),
      field_params: params,
    },
  }
}
