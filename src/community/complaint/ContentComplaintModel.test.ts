import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { toasts } from '../../ui/overlays/toast'
import type { ComplaintArgs } from '../pages'
import { ContentComplaintModel } from './ContentComplaintModel'

const standIn = serveRequests()
const close = vi.fn()

beforeEach(async () => {
  await beginUserSession(await standIn.token())
  close.mockClear()
})

function complain(args: Partial<ComplaintArgs> = {}) {
  const model = new ContentComplaintModel(
    testPage({ what: 'article', id: 7, title: '偏方', author: '堂主', ...args }, close),
  )
  const toggle = (title: string) => model.toggle(model.reasons.find((reason) => reason.title === title)!)
  return { model, toggle }
}

test.each([
  [{ what: 'comment' }, 'social/pinglun/complaint'],
  [{ what: 'question' }, 'social/content/complaint'],
  [{ what: 'video' }, 'social/content/complaint'],
] as const)(
  'a complaint about %j goes to %s, with its reasons in the order of the list',
  async (args, path) => {
    const { model, toggle } = complain(args)
    toggle('违法')
    toggle('涉黄')
    await model.send()
    expect(await standIn.requests('social/')).toMatchObject([
      { path, data: { pid: '7', content: '', why: '涉黄,违法' } },
    ])
    expect(toasts.current()?.text).toBe('已投诉,我们会尽快处理')
    expect(close).toHaveBeenCalledOnce()
  },
)

test('the description is asked for with the last reason, and sent though its field has gone', async () => {
  const { model, toggle } = complain()
  toggle('其他')
  expect(model.showOther).toBe(true)
  model.describe('冒充医生')
  toggle('违法')
  expect(model.showOther).toBe(false)
  await model.send()
  expect(await standIn.requests('social/')).toMatchObject([
    { data: { content: '冒充医生', why: '违法,其他' } },
  ])
})

test('without a reason nothing is sent, and a refusal keeps the page', async () => {
  const { model, toggle } = complain()
  await model.send()
  expect(toasts.current()?.text).toBe('举报原因请描述')
  expect(await standIn.requests('social/')).toEqual([])

  await standIn.fail({ kind: 'answer', path: 'social/', code: 0, message: '', times: 1 })
  toggle('违法')
  await model.send()
  expect(toasts.current()?.text).toBe('失败')
  expect(close).not.toHaveBeenCalled()
})
