import { expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { CartModel } from '../cart/CartModel'
import { ProductDetailModel } from './ProductDetailModel'

vi.stubGlobal('document', {})

const standIn = serveRequests()

test('the cart loads anew once something was put into it from one of its products', async () => {
  await beginUserSession(await standIn.token())
  const close = vi.fn()
  const model = new ProductDetailModel(testPage({ id: 501 }, close))
  await model.product.load()
  model.goBack()
  expect(close).toHaveBeenLastCalledWith(false)
  await model.addToCart()
  model.goBack()
  expect(close).toHaveBeenLastCalledWith(undefined)
})

test('a product is in the cart once after a lost answer, and once more for whoever has seen it there', async () => {
  await beginUserSession(await standIn.token())
  const add = async () => {
    const model = new ProductDetailModel(testPage({ id: 504 }))
    await model.product.load()
    await model.addToCart()
  }
  const cart = new CartModel(testPage()).cart
  const pieces = () => cart.items.find(({ product_id }) => product_id === 504)?.count
  await add()
  standIn.loseAnswer('addshopcart')
  await add()
  await add()
  await cart.refresh()
  expect(pieces()).toBe(2)
  await add()
  await cart.refresh()
  expect(pieces()).toBe(3)
})
