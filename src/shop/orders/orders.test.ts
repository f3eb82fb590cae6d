import { expect, test } from 'vitest'
import { goodsRowOf } from './goodsRowOf'
import { orderActions } from './orderActions'
import { orderFacts } from './orderFacts'
import { cardOf, orderLabel, orderStatus } from './orderStatus'
import { ShopOrder } from './ShopOrder'

const beans = (type: number, card = {}) => ({
  order_type: 4,
  orederitems: [{ veridazaVirtualItem: { type }, card }],
})
const orderOf = (state: number, cancel: number, more = {}) =>
  ShopOrder.fromJson({ state, cancel, order_type: 1, orederitems: [{}], ...more })

const unpaid = { pricedetail: { final: '99.00' }, endtime: '0小时29分钟' }
const parcel = { express: { company: '顺丰速运', kdbianma: { gongsi: '顺丰' } }, endtime_sign: '6天' }

test.each([
  [0, 0, unpaid, '等待付款', '需付款¥99.00    剩余时间:0小时29分钟', '支付'],
  [1, 0, {}, '等待发货', '', ''],
  [1, 0, beans(2), '等待发货', '预计24小时内发货，请耐心等待', ''],
  [1, 1, {}, '', '', ''],
  [2, 0, parcel, '等待收货', '顺丰速运    预计6天后自动收货', '确认收货'],
  [2, 0, { ...parcel, endtime_sign: '0' }, '等待收货', '顺丰', '确认收货'],
  [2, 0, { endtime_sign: '6天' }, '等待收货', '预计6天后自动收货', '确认收货'],
  [2, 0, beans(3, { number: '88', password: 'OMB' }), '等待收货', '88 \nOMB', '确认收货'],
  [4, 0, {}, '已完成', '', '评价'],
  [4, 0, { orederitems: [{ iscomment: 1 }] }, '已完成', '', ''],
  [4, 0, { orederitems: [] }, '已完成', '', ''],
  [4, 0, beans(1), '已完成', '', ''],
  [4, 0, beans(2), '已完成', '优惠券已发放，可在-<我的>-<优惠券>页面查看', ''],
  [4, 0, beans(3, { number: '88', password: 'OMB' }), '已完成', '卡号：88 \n密码：OMB', ''],
  [5, -1, {}, '已取消', '', ''],
  [5, 0, {}, '', '', ''],
])('state %i with cancel %i and %j', (state, cancel, more, title, hint, action) => {
  expect(orderStatus(orderOf(state, cancel, more))).toEqual({ title, hint, action })
})

test.each([
  [0, false],
  [1, false],
  [2, true],
  [4, true],
])('in state %i the code of a card can be copied: %s', (state, isGivenOut) => {
  const card = { number: '88', password: 'OMB' }
  expect(cardOf(orderOf(state, 0, beans(3, card)))).toEqual(isGivenOut ? card : undefined)
})

test.each([
  [0, 0, {}, '待付款', '取消订单 付款'],
  [1, 0, {}, '待发货', '取消订单'],
  [1, 1, {}, '', '订单取消中'],
  [2, 0, {}, '待收货', '确认收货'],
  [2, 0, { logistics_button: 1 }, '待收货', '确认收货 查看物流'],
  [4, 0, { logistics_button: 1, iscomment: 0 }, '已完成', '查看物流 评价'],
  [4, 0, {}, '已完成', ''],
  [5, -1, {}, '已取消', '删除'],
  [7, 0, {}, '已删除', ''],
  [2, 0, { ...beans(1), logistics_button: 1 }, '待收货', '确认收货 查看物流'],
  [4, 0, { ...beans(1), logistics_button: 1, iscomment: 0 }, '已完成', '查看物流'],
  [5, -1, beans(1), '已取消', ''],
  [2, 0, beans(2), '待收货', ''],
])('in a list, state %i with cancel %i and %j', (state, cancel, more, label, actions) => {
  const order = orderOf(state, cancel, more)
  expect([orderLabel(order), orderActions(order).join(' ')]).toEqual([label, actions])
})

const namesOf = (order: ShopOrder) => orderFacts(order).map(({ name, value }) => `${name} ${value}`)

test('what an order lists depends on how it was paid, if it was', () => {
  const detail = { order_no: '42', pricedetail: { final: '60', preferential: 5 }, post_date: 'd' }
  const ordered = ['订单编号 42', '下单时间 d']
  expect(namesOf(orderOf(0, 0, detail))).toEqual([
    ...ordered,
    '应付金额 60元',
    '商品优惠 5.0元',
    '需付款 60元',
  ])
  expect(namesOf(orderOf(1, 0, { ...detail, ...beans(1), pay_date: 'p' }))).toEqual([
    ...ordered,
    '应付金额 60呼吸豆',
    '实际支付金额 60呼吸豆',
    '支付时间 p',
    '支付方式 呼吸豆',
    '配送方式 暂无',
  ])
})

test.each([
  [{ pay_type: '未支付' }, '未付款'],
  [{ pay_type: '' }, '未付款'],
  [{ pay_type: '微信支付' }, '实际支付金额'],
  [{}, '实际支付金额'],
  [{ ...beans(1), pay_type: '' }, '实际支付金额'],
])('a cancelled order with %j tells its amount as "%s"', (more, name) => {
  const names = orderFacts(orderOf(5, -1, more)).map((fact) => fact.name)
  expect(names).toContain(name)
})

test('a line that cannot be read does not hide the order, which may have to be paid', () => {
  const { orederitems } = orderOf(0, 0, { orederitems: [null, { id: {} }, { price: '9.9' }] })
  expect(orederitems).toMatchObject([{ price: 9.9 }])
})

test('what a product has cost, and how many there are, is never told as 0 because it cannot be read', () => {
  const order = orderOf(0, 0, { orederitems: [{ price: '', count: null }] })
  expect(goodsRowOf(order, order.orederitems[0]!)).toMatchObject({ price: '¥--', count: 'x--' })
})
