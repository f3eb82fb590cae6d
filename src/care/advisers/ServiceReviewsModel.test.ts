import { expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { TribeInfo } from '../tribes/TribeInfo'
import { ServiceReviewsModel } from './ServiceReviewsModel'

const standIn = serveRequests()

async function open() {
  const { reviews } = new ServiceReviewsModel(testPage({ tribe: TribeInfo.fromJson({ id: 301 }) }))
  await reviews.initData()
  return reviews
}

test('reviews come by twenty until all are there', async () => {
  const reviews = await open()
  expect(reviews).toMatchObject({ total: 27, footer: 'idle' })
  expect(reviews.items).toHaveLength(20)
  await reviews.loadMore()
  expect(reviews.footer).toBe('noMore')
  expect(reviews.items).toHaveLength(27)
})

test('tags that could not be loaded come with the next try and hold up nothing', async () => {
  const path = 'thirdproduct/tribe-user/comment-tag-list'
  await standIn.fail({ path, kind: 'answer', code: 0, times: 1 })
  const reviews = await open()
  expect(reviews).toMatchObject({ viewState: 'idle', tags: [] })
  await reviews.refresh()
  await vi.waitFor(() => expect(reviews.tags[0]).toEqual({ tag_name: '解答专业', use_count: 12 }))
})
