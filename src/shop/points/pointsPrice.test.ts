import { expect, test } from 'vitest'
import { PointsGoods } from './PointsGoods'
import { pointsPrice } from './pointsPrice'

test.each([
  [{ integral: '80' }, 80, { price: '80', affordable: true }],
  [{ integral: '80.5' }, 80, { price: '81', affordable: false }],
  [{ integral: '80', original_price: '60' }, 70, { price: '60', regularPrice: '80', affordable: false }],
  [{ integral: '20', original_price: '9.6' }, 20, { price: '10', regularPrice: '20', affordable: true }],
  [{}, 0, { price: '0', affordable: true }],
])('%j for somebody with %i beans', (goods, balance, expected) => {
  expect(pointsPrice(PointsGoods.fromJson(goods), balance)).toEqual(expected)
})
