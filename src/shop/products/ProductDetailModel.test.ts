import { expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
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
