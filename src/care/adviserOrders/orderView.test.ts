import { expect, test } from 'vitest'
import { AdviserServiceOrder } from './AdviserServiceOrder'
import { orderView } from './orderView'

const order = (state: number, order_type: number, more = {}) =>
  AdviserServiceOrder.fromJson({
    order_no: '1',
    state,
    order_type,
    price: 30,
    endtime: '1小时30分钟',
    tribe: { doctor_id: 801 },
    ...more,
  })

const soon = ['此订单将于', '后过期，请尽快支付']

test.each([
  ['an unpaid reading', order(0, 5), '待付款', '报告解答咨询', soon, ['Pay', 'Cancel']],
  ['unpaid guidance', order(0, 6), '待付款', '健康指导服务', soon, ['Pay', 'Cancel']],
  [
    'an unpaid question',
    order(0, 3),
    '待付款',
    '未知类型',
    ['此订单将于', '后过期，过期后提问将删除，请尽快支付'],
    ['Pay', 'Cancel'],
  ],
  [
    'one that can no longer be paid',
    order(0, 3, { endtime: '0' }),
    '待付款',
    '未知类型',
    ['订单已超过支付时间，订单已过期'],
    ['Cancel'],
  ],
  [
    'one without a deadline',
    order(0, 5, { endtime: null }),
    '待付款',
    '报告解答咨询',
    ['请尽快支付'],
    ['Pay', 'Cancel'],
  ],
  ['a paid reading', order(1, 5), '已完成', '报告解答咨询', undefined, ['reportReading']],
  ['guidance that is over', order(4, 6), '已完成', '健康指导服务', undefined, ['healthAdvice']],
  ['a paid reading of nobody', order(1, 5, { tribe: [] }), '已完成', '报告解答咨询', undefined, []],
  ['a paid question', order(1, 3), '已完成', '未知类型', undefined, []],
  ['one paid back', order(5, 6), '已退款', '健康指导服务', undefined, ['Delete']],
  ['any other', order(2, 9), '又多了新朋友', '未知类型', undefined, ['Delete']],
])('%s', (_, shown, title, kind, hint, can) => {
  const view = orderView(shown)
  expect(view).toMatchObject({ title, kind, hint })
  const { mayPay, mayCancel, mayDelete, chat } = view
  expect([mayPay && 'Pay', mayCancel && 'Cancel', mayDelete && 'Delete', chat].filter(Boolean)).toEqual(can)
})
