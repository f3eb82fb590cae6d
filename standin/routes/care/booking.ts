/*
 * Takes a consultation from booking to payment. The record routes check the patient and the
 * complaint and return an order number; orderitem and calculateprice show the order and what a
 * coupon would make of the price; subitemorder fixes the coupon and the final price, then asks for
 * payment or settles at once. State '0' is the one in which an order can still be paid. Coupons
 * are spent per user, and that is read from the orders themselves instead of being stored.
 */
import type { Api } from '../../api'
import {
  book,
  consultationOf,
  consultationRecord,
  consultationsOf,
  feeOf,
  requestPayment,
  settle,
} from '../../care/consultations'
import { doctors, productOf } from '../../care/doctors'
import { type Fields, text, wholeNumber } from '../../fields'
import { fail, ok } from '../../reply'
import type { User } from '../../state'

/** What every user has for one consultation each. */
const coupons = [
  { id: 501, title: '图文、电话问诊立减10.1元', off: 10.1 },
  { id: 502, title: '首次问诊免费', off: Number.POSITIVE_INFINITY },
]

/**
 * No id or an unknown one gives undefined, which reduced treats as nothing off. With coupon 501 a
 * price of 39.9 becomes 29.8; coupon 502 takes off Infinity, and the maximum brings that back to
 * 0.
 */
const couponBy = (id: unknown) => coupons.find((coupon) => coupon.id === wholeNumber(id))

/** In yuan, without the dust of binary fractions. */
const reduced = (price: number, coupon?: (typeof coupons)[number]) =>
  Math.max(0, Math.round((price - (coupon?.off ?? 0)) * 100) / 100)

/** Consultations are booked, priced and handed over to be paid. */
export function bookingRoutes(api: Api): void {
  const { state } = api

  const record = (data: Fields, user: User, isQuick: boolean) => {
    const person = state.persons.find(({ id }) => id === wholeNumber(data.jzrid))
    // Covers a missing person as well, since undefined differs from the user's id.
    if (person?.user_id !== user.id) return fail('请选择就诊人')
    if (!text(data.content)) return fail('请描述病情')
    return ok(book(state, user, data, isQuick).orderNo)
  }
  api.post('veridaza/inquiry/record', ({ data, user }) => record(data, user, false))
  api.post('veridaza/quick/record', ({ data, user }) => record(data, user, true))

  api.get('veridaza/inquiry-order/orderitem', ({ data, user }) => {
    const consultation = consultationOf(state, user, data.order_no)
    return consultation ? ok({ order: consultationRecord(state, consultation) }) : fail('订单不存在')
  })

  // An order in state '0' doesn't use up its coupon, so a payment that was put off can be tried
  // again with the same one.
  const isUsed = (user: User, couponId: number) =>
    consultationsOf(state).some(
      (other) => other.user === user && other.couponId === couponId && other.state !== '0',
    )

  // Coupon 501 goes out with the id 101 and the usercoupon_id 501. The latter is what couponBy
  // understands when it comes back.
  api.get('veridaza/coupon/getitemcoupon', ({ user }) =>
    ok(
      coupons
        .filter(({ id }) => !isUsed(user, id))
        .map(({ id, title }) => ({ id: id - 400, title, usercoupon_id: id })),
    ),
  )

  api.get('veridaza/inquiry-order/calculateprice', ({ data }) => {
    const doctor = doctors.find((one) => productOf(one) === wholeNumber(data.product_id))
    return ok({ final: reduced(feeOf(doctor, data.type), couponBy(data.couponid)) })
  })

  // Code 2 means that there's nothing left to pay.
  api.post('veridaza/inquiry-order/subitemorder', ({ data, user }) => {
    const consultation = consultationOf(state, user, data.order_no)
    if (!consultation) return fail('订单不存在')
    // Keeps an order from being paid twice, and its price from changing afterwards.
    if (consultation.state !== '0') return fail('订单已支付或已取消')
    const coupon = couponBy(data.couponid)
    if (coupon && isUsed(user, coupon.id)) return fail('优惠券已使用')
    // Both are set anew at each attempt, so choosing no coupon the second time clears the first
    // choice. They must be in place before requestPayment or settle is given the order.
    consultation.couponId = coupon?.id
    consultation.final = reduced(consultation.price, coupon)
    if (consultation.final > 0) return ok(requestPayment(state, consultation))
    settle(state, consultation, '优惠券')
    // The order is already settled at this point, although the reply has the form of a failure.
    return fail('订单无需支付', 2)
  })
}
