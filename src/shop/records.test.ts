import { expect, test, vi } from 'vitest'
import { inNumbers, inTexts } from '../../standin/otherForms'
import { serveRequests } from '../../standin/testing'
import { apiGet, type JsonObject, recordsOf } from '../api'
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
])('what %s lists can be read in whatever form its figures come', async (path, query, record) => {
  vi.useFakeTimers({ toFake: ['Date'] })
  await beginUserSession(await standIn.token())
  const reply = await apiGet(path, { uid: String(readUserId()), ...query })
  const listed = recordsOf(reply, { fromJson: (json) => ({ json, usual: record.fromJson(json) }) })
  expect(listed).not.toEqual([])
  for (const { json, usual } of listed) {
    expect(inTexts(record.fromJson(inTexts(json)))).toEqual(inTexts(usual))
    expect(() => record.fromJson(inNumbers(json))).not.toThrow()
  }
})
