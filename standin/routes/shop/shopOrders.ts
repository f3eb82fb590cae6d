/*
 * Shows a user's shop orders and moves them through delivery, cancelling, invoicing and returns.
 * Handlers find the order or line among the user's own, check that its state allows the step, and
 * then change it in place or leave that to the shop's order and return functions. A missing order
 * and one in the wrong state mostly share one reply. Reasons and courier companies travel as
 * numbers counted from 1 and are stored as words.
 */
import type { Api } from '../../api'
import { consultationsOf, itemIdOf } from '../../care/consultations'
import { text, wholeNumber } from '../../fields'
import { fail, ok, paged } from '../../reply'
import { askToCancel, endInTime, orderBy, shopOrderRecord } from '../../shop/orders'
import { afterSaleLines, afterSaleRecord, askForReturn, sendBack } from '../../shop/returns'
import { shopOf } from '../../shop/shop'
import type { User } from '../../state'

/**
 * The position is what the request sends, counted from 1, so reordering these lists changes what a
 * number means.
 */
const cancelReasons = ['商品与页面描述不符', '价格变化', '不想要了', '其他']
const returnReasons = ['发错货', '商品与页面描述不符', '价格变化', '不想要了', '质量问题']
const companies = '顺丰速运 京东物流 中通快递 圆通速递 申通快递 韵达速递 极兔速递 邮政EMS 德邦快递'.split(' ')

/** The shop's orders, and what happens after the sale. */
export function shopOrderRoutes({ get, post, state }: Api): void {
  const ordersOf = (user: User) => shopOf(state).orders.filter((order) => order.user === user)

  get('veridaza/order/orderlist', ({ data, user }) => {
    const orders = ordersOf(user)
    // Must come before the filter, which then sees the states that this leaves behind.
    for (const order of orders) endInTime(order)
    const states = text(data.state).split(',')
    // The wanted states come as text such as "1,2" and are compared as text; without them every
    // order is listed.
    const found = data.state ? orders.filter((order) => states.includes(String(order.state))) : orders
    return paged(found.map(shopOrderRecord), data)
  })

  get('veridaza/order/orderxq', ({ data, user }) => {
    const order = orderBy(state, user, data.order_no)
    return order ? ok(shopOrderRecord(order)) : fail('订单不存在')
  })

  post('veridaza/order/confirmgoods', ({ data, user }) => {
    const order = orderBy(state, user, data.order_no)
    // An unknown order has no state, so it fails the same test as one that is not in state 2.
    if (order?.state !== 2) return fail('订单尚未发货')
    order.state = 4
    return ok()
  })

  post('veridaza/order/shopdingdan', ({ data, user }) => {
    const order = orderBy(state, user, data.order_no)
    if (order?.state !== 1) return fail('订单已发货，无法取消')
    // Number 2 picks position 1, '价格变化'. A number outside the list gives an empty reason, not a
    // refusal.
    const reason = cancelReasons[wholeNumber(data.reason) - 1] ?? ''
    askToCancel(state, order, reason, text(data.contacts), text(data.tel))
    return ok()
  })

  post('veridaza/order/undocancelorder', ({ data, user }) => {
    const order = orderBy(state, user, data.order_no)
    // Can be undone only while the order is still in state 1 and a request to cancel is on it.
    if (!order?.cancellation || order.state !== 1) return fail('订单已取消')
    order.cancellation = undefined
    return ok()
  })

  get('veridaza/order/getshoptkjd', ({ data, user }) => {
    // The empty object lets an unknown order fall through to the reply for one without a
    // cancellation.
    const { cancellation, id } = orderBy(state, user, data.order_no) ?? {}
    if (!cancellation) return fail('没有取消记录')
    const { steps, contacts, tel } = cancellation
    return ok({ list: steps, other: { service_no: `TK${id}`, contacts, tel, title: steps.at(-1)?.title } })
  })

  post('veridaza/order/shopkaipiao', ({ data, user }) => {
    const lines = ordersOf(user).flatMap((order) => order.lines)
    // The id may be that of the line or of its after-sale application. A line without an
    // application adds undefined, which no number matches.
    const line = lines.find(({ id, application }) => [id, application?.id].includes(Number(data.id)))
    // Consultations are tried only when no line matched, and here the id is compared as it came,
    // without being turned into a number.
    const paid = line ?? consultationsOf(state).find((one) => one.user === user && itemIdOf(one) === data.id)
    if (!paid) return fail('订单不存在')
    paid.invoice = '开票中'
    return ok()
  })

  get('veridaza/tuihuan/gettuihuanlist', ({ data, user }) =>
    paged(
      afterSaleLines(ordersOf(user), wholeNumber(data.status)).map(({ order, line }) =>
        afterSaleRecord(order, line),
      ),
      { per_page: 100 },
    ),
  )

  // Searches list 2 of the user's after-sale lines, so an application outside that list counts as
  // not found.
  const applicationBy = (user: User, id: unknown) =>
    afterSaleLines(ordersOf(user), 2).find(({ line }) => line.application?.id === Number(id))

  post('veridaza/tuihuan/shoptuihuan', ({ data, user }) => {
    // Only a line in list 3 can be applied for; one that is missing there gets the refusal.
    const found = afterSaleLines(ordersOf(user), 3).find(({ line }) => line.id === Number(data.id))
    if (!found) return fail('该商品已申请售后')
    askForReturn(state, found.order, found.line, {
      type: wholeNumber(data.type) === 1 ? 1 : 2,
      count: wholeNumber(data.num, 1),
      reason: returnReasons[wholeNumber(data.reason) - 1] ?? '',
      content: text(data.content),
      images: text(data.images),
    })
    return ok()
  })

  get('veridaza/tuihuan/gettuihuanlc', ({ data, user }) => {
    const application = applicationBy(user, data.id)?.line.application
    if (!application) return fail('没有售后记录')
    return ok({
      list: application.steps,
      other: {
        service_no: application.serviceNo,
        contacts: user.profile.name,
        tel: user.phone,
        title: application.steps.at(-1)?.title,
      },
    })
  })

  get('veridaza/tuihuan/getexpresstimeout', () => ok('6天23小时'))
  // Ids are the position plus one; saving a parcel number takes the one off again, so both must
  // use the same list.
  get('veridaza/tuihuan/getexpresscompany', () =>
    ok({ data: companies.map((gongsi, at) => ({ id: at + 1, gongsi })) }),
  )

  post('veridaza/tuihuan/saveexpress', ({ data, user }) => {
    const found = applicationBy(user, data.id)
    // The parcel number is taken only at the stage 'accepted', which also rules out an unknown
    // application.
    if (found?.line.application?.stage !== 'accepted') return fail('当前无需填写快递单号')
    const company = companies[wholeNumber(data.company_id) - 1] ?? ''
    sendBack(state, found.order, found.line, `${company} ${text(data.exp_no)}`)
    return ok()
  })
}
