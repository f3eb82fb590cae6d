import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { readServiceMessage } from './ServiceChatMessage'

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 2, 9, 12) })
})
afterEach(() => {
  vi.useRealTimers()
})

const read = (body: unknown, more: object = {}) =>
  readServiceMessage(7, { id: 7, from_type: 2, message: JSON.stringify(body), ...more })

test.each([
  [{ content: '您好' }, { kind: 'text', text: '您好' }],
  [
    { message_type: 1, content: null },
    { kind: 'text', text: '啥也没有' },
  ],
  [
    { message_type: 2, content: ' ' },
    { kind: 'unknown', text: '图片发送出错' },
  ],
  [
    { message_type: 3, content: '/oss/1.m4a', duration: 3 },
    { kind: 'voice', address: '/oss/1.m4a', seconds: 3 },
  ],
  [{ message_type: 3, content: 'chat/1.amr' }, { address: '/oss/chat/1.amr' }],
  [
    { message_type: 5, report_key: 'g1' },
    { kind: 'report', title: '肺功能报告', time: '无数据', groupKey: 'g1' },
  ],
  [{ message_type: 6 }, { kind: 'appraisal' }],
  [{ message_type: 6, order_no: '2026030800000012' }, { kind: 'appraisal' }],
  [{ message_type: 6, order_no: '2026-03-09 12:00:01' }, { kind: 'appraisal' }],
  [
    { message_type: 6, order_no: '2026-03-09 11:59:59' },
    { kind: 'notice', text: '评价已超时' },
  ],
  [
    { message_type: 6, order_no: '2026-03-09 11:59:59', appraise: 2 },
    { kind: 'notice', text: '感谢您的评价' },
  ],
  [
    { message_type: 9, content: '501' },
    { kind: 'product', productId: 501 },
  ],
  [{ message_type: 12 }, { text: '请对服务的顾问进行评价', stars: undefined }],
  [
    { message_type: 12, is_pinglun: 1, score: 3, content: '谢谢' },
    { text: '谢谢', stars: 3 },
  ],
  [{ message_type: 14, is_button: 1 }, { isRevocable: true }],
  [{ message_type: 14 }, { isRevocable: false }],
  [{ message_type: 16, examine: 1 }, { isPassed: true }],
  [{ message_type: 17, examine: '01' }, { isPassed: false }],
  [{ message_type: 0 }, { kind: 'unknown' }],
  [{ message_type: 18 }, { kind: 'unknown' }],
  [['a list'], { kind: 'unknown' }],
])('%j reads as %j', (body, content) => {
  expect(read(body)?.content).toMatchObject(content)
})

test('an order without a number and somebody else’s call for an answer show nothing', () => {
  expect(read({ message_type: 7, order_no: '' })).toBeUndefined()
  const urge = { message_type: 13, content: '已提醒顾问' }
  expect(read(urge, { from_id: 1, user: { id: 2 } })).toBeUndefined()
  expect(read(urge, { from_id: 2, user: { id: 2 } })?.content).toMatchObject({ kind: 'hint' })
})

test.each([
  [{ from_type: 1, user: { avatar: 'u.png' } }, true, 'u.png'],
  [{ from_type: null, user: { avatar: 'u.png' } }, false, 'u.png'],
  [{ from_type: 2, csa: {} }, false, 'images/headers/default_web.png'],
  [{ from_type: 3, csa: { avatar: 'c.png' } }, false, 'c.png'],
  [{ from_type: 4, doctor: null }, false, undefined],
  [{ from_type: 5, doctor: { avatar: 'd.png' } }, false, 'd.png'],
])('%j is own: %s, with the picture %s', (sender, isOwn, picture) => {
  const message = read({ content: '您好' }, sender)
  expect([message?.isOwn, message?.avatar]).toEqual([isOwn, picture])
})

test('the time is that of the last change', () => {
  const times = { create_time: '2026-03-09 08:00:00', update_time: '2026-03-09 08:05:00' }
  expect(read({}, times)?.time).toBe(new Date(2026, 2, 9, 8, 5).getTime())
  expect(read({}, { create_time: 'soon' })?.time).toBe(Date.now())
})
