import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { CommunityContent } from '../content/CommunityContent'
import { CommunityChangedEvent, changedContent } from '../content/changes'
import { VideoDetailModel } from './VideoDetailModel'

vi.stubGlobal('document', new EventTarget())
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

test('lists take over the figures of a video that was opened, but not that its record names no follow', async () => {
  const data = { id: 2002, type: 2, hits: 9 }
  await standIn.fail({ kind: 'answer', path: 'social/video/videomx', code: 1, data })
  const model = new VideoDetailModel(testPage({ id: 2002 }))
  let listed: CommunityContent | undefined = CommunityContent.fromJson({ ...data, hits: 8, isfocus: 1 })
  model.on(CommunityChangedEvent, (event) => {
    listed = listed && changedContent(listed, event)
  })
  await model.load()
  expect(listed).toMatchObject({ hits: 9, isfocus: 1 })
})
