import { expect, test, vi } from 'vitest'
import { serveRequests } from '../../standin/testing'
import { apiGet, asObject, type JsonObject, recordsOf } from '../api'
import { readUserId } from '../api/identity'
import { beginUserSession } from '../session/session'
import { ShippingAddress } from './addresses/ShippingAddress'
import { CartLine } from './cart/CartLine'
import { UserCoupon } from './coupons/UserCoupon'
import { ShopOrder } from './orders/ShopOrder'
import { CompletedTask } from './points/CompletedTask'
import { PointsGoods } from './points/PointsGoods'
import { ProductReview } from './products/ProductReview'
import { ShopProduct } from './products/ShopProduct'
import { AfterSaleRecord } from './returns/AfterSaleRecord'
import { ExpressCompany } from './returns/ExpressCompany'

const standIn = serveRequests()

/** The same, as a back end writes it that knows no numbers. */
function inTexts(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(inTexts)
  const json = asObject(value)
  if (json) return Object.fromEntries(Object.entries(json).map(([key, held]) => [key, inTexts(held)]))
  return typeof value === 'number' ? String(value) : value
}

test.each<[string, JsonObject, { fromJson: (json: unknown) => unknown }]>([
  ['veridaza/product/list', { page: 1 }, ShopProduct],
  ['veridaza/mirtshopcomment/getshopcomment', { product_id: '501', page: 1 }, ProductReview],
  ['veridaza/shopcart/listshopcart', {}, CartLine],
  ['veridaza/coupon/getcoupon', {}, UserCoupon],
  ['veridaza/order/orderlist', { state: '', page: 1 }, ShopOrder],
  ['veridaza/address/listaddress', {}, ShippingAddress],
  ['veridaza/tuihuan/gettuihuanlist', { status: 1 }, AfterSaleRecord],
  ['veridaza/tuihuan/getexpresscompany', { page: 1, per_page: 200 }, ExpressCompany],
  ['veridaza/productvirtual/list', { page: 1, order_by: 0, search_jifen: 0 }, PointsGoods],
  ['user/task/completelist', {}, CompletedTask],
])('what %s lists can be read though its numbers are texts', async (path, query, record) => {
  vi.useFakeTimers({ toFake: ['Date'] })
  await beginUserSession(await standIn.token())
  const reply = await apiGet(path, { uid: String(readUserId()), ...query })
  const pairs = recordsOf(reply, {
    fromJson: (json) => [record.fromJson(inTexts(json)), record.fromJson(json)],
  })
  expect(pairs).not.toEqual([])
  for (const [read, usual] of pairs) expect(inTexts(read)).toEqual(inTexts(usual))
})
