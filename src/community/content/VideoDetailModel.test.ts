import { beforeEach, expect, test } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../app/navigation/testPage'
import { beginUserSession } from '../../app/session'
import { VideoDetailModel } from './VideoDetailModel'

const standIn = serveRequests()

beforeEach(async () => beginUserSession(await standIn.token()))

test('pulling the page down loads a video that failed, and otherwise counts as no other view of it', async () => {
  const path = 'social/video/videomx'
  await standIn.fail({ kind: 'unreadable', path, times: 2 })
  const model = new VideoDetailModel(testPage({ id: 2002 }))
  await model.load()
  expect(await model.refresh()).toBe(false)
  expect(await model.refresh()).toBe(true)
  expect(model).toMatchObject({ viewState: 'idle', content: { id: 2002 } })
  const views = (await standIn.requests(path)).length
  expect(await model.refresh()).toBe(true)
  expect(await standIn.requests(path)).toHaveLength(views)
})
