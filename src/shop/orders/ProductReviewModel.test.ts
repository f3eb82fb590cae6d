import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { apiGet, recordsOf } from '../../api'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { layerStack } from '../../ui/layers/LayerStack'
import { toasts } from '../../ui/overlays/toast'
import { ProductReviewModel } from './ProductReviewModel'
import { ShopOrder } from './ShopOrder'

vi.mock('../../platform/askBeforeUnload')
vi.stubGlobal('document', {})

const standIn = serveRequests()
const close = vi.fn()

beforeEach(async () => {
  close.mockClear()
  await beginUserSession(await standIn.token())
})

afterEach(() => layerStack.set([]))

const published = () => standIn.requests('veridaza/mirtshopcomment/shopcomment')
const photo = (name: string) => new File(['…'], name, { type: 'image/jpeg' })

/** Of an order for two products. */
async function review() {
  const orders = recordsOf(await apiGet('veridaza/order/orderlist'), ShopOrder)
  const order = orders.find(({ orederitems }) => orederitems.length === 2)!
  return new ProductReviewModel(testPage({ order }, close))
}

test('each product of an order gets its own review, with the photos that were chosen for it', async () => {
  const model = await review()
  model.change(1, { text: '盒子压坏了', level: 3, pictures: [photo('a.jpg'), photo('b.jpg')] })
  await Promise.all([model.publish(), model.publish()])

  const [first, second] = model.args.order.orederitems
  const path = 'images/upload/\\d+\\.jpg'
  expect((await published()).map(({ data }) => data)).toEqual([
    {
      shopcomment: [
        { id: first!.id, content: '', level: 1 },
        {
          id: second!.id,
          content: '盒子压坏了',
          level: 3,
          images: expect.stringMatching(`^${path},${path}$`),
        },
      ],
    },
  ])
  expect(close.mock.calls).toEqual([[true]])
})

test('a review that has arrived though its answer was lost isn’t published again', async () => {
  const model = await review()
  model.change(0, { text: '很好用' })
  standIn.loseAnswer('mirtshopcomment/shopcomment')
  await model.publish()
  expect(close).not.toHaveBeenCalled()
  await model.publish()
  expect(await published()).toHaveLength(1)
  expect(close).toHaveBeenCalledExactlyOnceWith(true)
})

test('a photo that the back end refuses keeps the whole review on the page', async () => {
  await standIn.fail({ kind: 'answer', path: 'appcommon/uploadimg', code: 0, message: '图片过大', times: 1 })
  const model = await review()
  model.change(0, { pictures: [photo('a.jpg')] })
  await model.publish()
  expect(toasts.current()?.text).toBe('图片过大')
  expect(await published()).toEqual([])
  expect(close).not.toHaveBeenCalled()
})
