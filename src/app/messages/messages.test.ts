import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { hideToast, toasts } from '../../ui/overlays/toast'
import { openMessage } from '../links/openMessage'
import { MessageCentreModel } from './MessageCentreModel'
import { MessageListModel } from './MessageListModel'
import { socialCounters } from './socialCounters'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
vi.mock(import('../links/openMessage'), () => ({ openMessage: vi.fn() }))

const standIn = serveRequests()
const KINDS = 'appcommon/messagecount'
const COUNTS = 'appcommon/msg/statistical'

beforeEach(async () => {
  vi.clearAllMocks()
  await beginUserSession(await standIn.token())
  hideToast()
})

const answer = (path: string, data: unknown) => standIn.fail({ kind: 'answer', path, code: 1, data })
const refuse = (path: string) => standIn.fail({ kind: 'answer', path, code: 0, message: '系统繁忙' })
const well = () => standIn.control('DELETE', 'faults')

async function openCentre() {
  const model = new MessageCentreModel(testPage())
  await model.load()
  return model
}

test('what cannot be loaded never passes for an empty message centre', async () => {
  await refuse(KINDS)
  const model = await openCentre()
  expect(model.kinds.viewState).toBe('error')

  hideToast()
  await well()
  await answer(COUNTS, { fans: 3 })
  await model.load()
  const rows = model.kinds.record
  expect(rows).toHaveLength(4)
  expect(toasts.current()).toBeUndefined()

  await well()
  await refuse('appcommon/')
  expect(await model.refresh()).toBe(false)
  expect(model.kinds).toMatchObject({ viewState: 'idle', record: rows })
  expect(model.counts.record.fans).toBe(3)
  expect(toasts.current()?.text).toBe('系统繁忙')
})

test('a counter that counts nothing opens its page and clears nothing', async () => {
  await answer(COUNTS, { praise: '2', fans: 0 })
  const model = await openCentre()
  for (const counter of socialCounters) model.openCounter(counter)
  expect(vi.mocked(openPage).mock.calls.map(([page]) => page.name)).toEqual([
    'FansFollowsPage',
    'LikeNoticesPage',
    'FavouriteNoticesPage',
    'CommentNoticesPage',
  ])
  const cleared = async () => (await standIn.requests(COUNTS)).filter(({ method }) => method === 'DELETE')
  await vi.waitFor(async () => expect(await cleared()).toHaveLength(1))
  expect((await cleared())[0]?.data).toEqual({ type: 3 })
})

async function openList(data: object, kind = '2') {
  await answer('appcommon/messagelist', data)
  const model = new MessageListModel(testPage({ kind, title: '系统通知' }))
  await model.messages.initData()
  return model
}

test.each([
  [{ total: 21 }, 'idle'],
  [{ total: '21' }, 'idle'],
  [{ total: 20 }, 'noMore'],
  [{}, 'noMore'],
])('twenty messages with %j leave the list %s', async (counted, footer) => {
  const data = Array.from({ length: 20 }, (_, at) => ({ id: at + 1 }))
  const { messages } = await openList({ ...counted, data })
  expect(messages.footer).toBe(footer)
})

test('an unread message is marked as read once, and opens even where that fails', async () => {
  const model = await openList({ data: [{ id: 7, one_type: 2, tow_type: 77 }] })
  const marked = () => standIn.requests('appcommon/messageread')
  await refuse('appcommon/messageread')
  await model.open(model.messages.items[0]!)
  expect(model.messages.items[0]?.is_read).toBe(0)
  expect(vi.mocked(openMessage).mock.lastCall?.[0].target).toEqual({ type: 'persons' })

  await well()
  const [message] = model.messages.items
  await Promise.all([model.open(message!), model.open(message!)])
  expect(model.messages.items[0]?.is_read).toBe(1)
  await model.open(model.messages.items[0]!)
  expect((await marked()).map(({ data }) => data.id)).toEqual(['7', '7'])
  expect(openMessage).toHaveBeenCalledTimes(3)
})

test.each([
  [{ one_type: 5, desc: '{"question_id":"9"}' }, undefined],
  [{ one_type: 5 }, '数据错误'],
  [{ one_type: 6, tow_type: 1 }, '数据错误'],
  // Many notices are there only to be read.
  [{ one_type: 2, tow_type: 9 }, undefined],
])('a tap on the message %j says %s', async (message, text) => {
  const model = await openList({ data: [{ id: 7, is_read: 1, ...message }] })
  await model.open(model.messages.items[0]!)
  expect(toasts.current()?.text).toBe(text)
})
