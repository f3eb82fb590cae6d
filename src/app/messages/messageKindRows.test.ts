import { expect, test } from 'vitest'
import { messageKindRows } from './messageKindRows'

test('each kind of message but consultations gets its row, however it is counted', () => {
  const rows = messageKindRows([
    { one_type: 5, count: 0, create_time: '2026-05-02 08:00:00' },
    { one_type: 1, count: 4 },
    { count: 4 },
    { one_type: '2', count: '120' },
    { one_type: 3, create_time: null },
    { one_type: 4, count: '0' },
    { one_type: 9, count: 2 },
  ])
  expect(rows).toEqual([
    { kind: '5', title: '问答消息', unread: 0, time: '2026-05-02 08:00:00' },
    { kind: '2', title: '系统通知', unread: 120, time: '' },
    { kind: '3', title: '商品消息', unread: 1, time: '' },
    { kind: '4', title: '互动消息', unread: 0, time: '' },
    { kind: '9', title: '', unread: 2, time: '' },
  ])
})
