import { expect, test } from 'vitest'
import { couponTexts } from './couponTexts'
import { UserCoupon } from './UserCoupon'

const couponOf = (type: string, field_params: unknown, more = {}) =>
  UserCoupon.fromJson({ id: 1, couponFind: { type, field_params, ...more } })

test.each([
  ['discount', { discount: 80 }, '8折', '折扣券', []],
  ['discount', { discount: '75' }, '7.5折', '折扣券', []],
  ['cash', { value: 20 }, '20', '现金券', []],
  ['perminus', { rule: { per: 100, minus: '5' } }, '5', '满100可用', []],
  [
    'minus',
    { rule: { rule0: { total: '100', discount: 10 }, rule1: { total: 200, discount: 30 } } },
    '',
    '满减券',
    ['满100减10', '满200减30'],
  ],
  ['minus', [], '', '满减券', []],
  ['gift', { value: 9 }, '', '满减券', []],
])('a coupon of the kind %s with %j', (type, params, figure, label, tiers) => {
  expect(couponTexts(couponOf(type, params))).toMatchObject({ figure, label, tiers })
})

test.each([
  [1, '通用'],
  [4, '快速问诊'],
  ['1', '未配置适用范围'],
  [undefined, '未配置适用范围'],
])('the scope %j', (scope, text) => {
  expect(couponTexts(couponOf('cash', {}, { scope })).scope).toBe(text)
})

test('a coupon without a beginning is valid until its end', () => {
  const coupon = couponOf('cash', {}, { publish_down: '2027-03-01 00:00:00' })
  expect(couponTexts(coupon).validity).toBe('至2027-03-01')
})
