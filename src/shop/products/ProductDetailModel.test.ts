import { expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { GivenUp } from '../../platform/GivenUp'
import { beginUserSession } from '../../session/session'
import { layerStack } from '../../ui/layers/LayerStack'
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

test('who has looked into the cart can add one more, also if they never waited for the first', async () => {
  await beginUserSession(await standIn.token())
  const model = new ProductDetailModel(testPage({ id: 504 }))
  await model.product.load()
  const answer = standIn.holdAnswer('addshopcart')
  const givenUp = model.addToCart()
  layerStack.set([])
  await expect(givenUp).rejects.toThrow(GivenUp)
  await answer()
  const looked = model.openCart()
  layerStack.set([])
  await looked
  await model.addToCart()
  expect(await standIn.requests('veridaza/shopcart/addshopcart')).toHaveLength(2)
})
