import { expect, test } from 'vitest'
import { subjectOf } from './messageMeanings'

const jzrInfo = { id: 4, name: '陈玉兰' }

/** What a message of this kind and subtype says, and what it then opens. */
const cases: [kind: number, subtype: number | string, values: object | string, target?: object][] = [
  [1, 1, { order_no: '20250318' }],
  [1, 2, { order_no: '20250318', type: '1' }, { type: 'consultationChat', order_no: '20250318' }],
  [2, 1, { order_no: '20250318', type: '1' }, { type: 'consultation', order_no: '20250318' }],
  [2, 2, { url: 'https://news.example/' }, { type: 165, url: 'https://news.example/' }],
  [2, 3, '', { type: 'consultations' }],
  [2, 4, '', { type: 163 }],
  [2, 7, '', { type: 137 }],
  [2, 9, {}],
  [2, 10, { activity_id: '6' }, { type: 4, content_id: 6 }],
  [2, 10, { activity_id: 0 }],
  [2, 12, { question_id: 9 }, { type: 151, question_id: 9 }],
  [2, 13, {}],
  [2, 14, { doctor_id: 801 }, { type: 145, doctor_id: '801' }],
  [
    2,
    15,
    { url: 'https://a.example/' },
    { type: 165, url: 'https://a.example/', title: '邀请开通健康指导服务' },
  ],
  [2, 16, { tribe_id: 301 }, { type: 7, tribe_id: 301 }],
  [2, 29, { prescription_id: '5' }, { type: 155, prescription_id: 5 }],
  [2, 31, '', { type: 122 }],
  [2, 33, {}, { type: 165, url: '/api/veridaza/order/getorderrewardhtml', title: '详情' }],
  [2, 33, ''],
  [2, 35, { pkId: '9' }, { type: 6, pk_id: 9 }],
  [2, 36, { jzrid: 4, user_id: '3' }, { type: 157, jzrid: 4, user_id: 3 }],
  [2, 36, { jzrid: 4 }],
  [2, 37, { pk_id: '15' }, { type: 6, pk_id: 15 }],
  [2, 37, { pk_id: 'abc' }],
  [2, 39, '', { type: 105 }],
  [2, 40, '', { type: 109 }],
  [2, 41, '', { type: 101 }],
  [2, 44, '', { type: 104 }],
  [2, 45, '', { type: 105 }],
  [2, 46, '', { type: 106 }],
  [2, 47, '', { type: 107 }],
  [2, 48, '', { type: 118 }],
  [2, 49, '', { type: 121 }],
  [2, 50, '', { type: 116 }],
  [2, 51, { date: '2026-03-05', jzrInfo }, { type: 113, date: '2026-03-05', jzrInfo }],
  [2, 51, { date: 'null', jzrInfo }],
  [2, 52, { groupKey: 'a1', jzrId: '4' }, { type: 110, groupKey: 'a1', jzrId: 4 }],
  [2, 52, { groupKey: 'a1', jzrId: 0 }],
  [
    2,
    53,
    { date: '2026-03-05', jzrInfo: JSON.stringify(jzrInfo) },
    { type: 114, date: '2026-03-05', jzrInfo },
  ],
  [2, 54, { breath_id: 12, jzrInfo }, { type: 111, breath_id: 12, train_model: 0, jzrInfo }],
  [2, 54, { breath_id: 12, jzrInfo: {} }],
  [2, 55, { date: '2026-03-05', jzrInfo }, { type: 115, date: '2026-03-05', jzrInfo }],
  [2, 56, { breath_id: '12', jzrInfo }, { type: 112, breath_id: 12, jzrInfo }],
  [2, 57, '', { type: 117 }],
  [2, 58, '', { type: 119 }],
  [2, 59, '', { type: 120 }],
  [2, 60, { doctor_id: 801 }, { type: 123, doctor_id: 801 }],
  [2, 61, { tribe_id: 301 }, { type: 124, tribe_id: 301 }],
  [2, 62, { tribe_id: 301 }, { type: 125, tribe_id: 301 }],
  [2, 63, {}, { type: 126, have_report: 0 }],
  [2, 63, ''],
  [2, 64, '', { type: 127 }],
  [2, 65, '', { type: 128 }],
  [2, 66, '', { type: 129 }],
  [2, 67, {}, { type: 130, key: -1 }],
  [2, 67, { key: 3 }, { type: 130, key: 3 }],
  [2, 68, { id: 7 }, { type: 131, topic_id: 7 }],
  [2, 69, '', { type: 132 }],
  [2, 70, '', { type: 133 }],
  [2, 71, '', { type: 134 }],
  [2, 72, '', { type: 139 }],
  [2, 73, '', { type: 147 }],
  [2, 74, '', { type: 150 }],
  [2, 75, '', { type: 153 }],
  [2, 76, '', { type: 154 }],
  [2, 77, '', { type: 156 }],
  [2, 78, '', { type: 164 }],
  [
    2,
    79,
    { url: 'https://a.example/', title: '雾霾' },
    { type: 165, url: 'https://a.example/', title: '雾霾' },
  ],
  [2, 79, { title: '雾霾' }],
  [2, 80, { question_id: '9' }, { type: 151, question_id: 9 }],
  [2, 'constructor', {}],
  [2, 0, { session_type: 1 }, { type: 140 }],
  [2, 0, { session_type: 8, doctor_id: 801 }, { type: 144, doctor_id: '801' }],
  [2, 0, { session_type: 8, doctor_id: 'null' }],
  [3, 2, '', { type: 162 }],
  [3, 4, '', { type: 163 }],
  [3, 9, '', { type: 161 }],
  [4, 1, { cont_id: '88', type: 1 }, { type: 1, content_id: 88 }],
  [4, 9, { cont_id: 88, type: 2 }, { type: 2, content_id: 88 }],
  [4, 9, ''],
  [4, 4, { cont_id: 88 }],
  [4, 5, '', { type: 158 }],
  [4, 6, { cont_id: 88 }, { type: 1, content_id: 88 }],
  [4, 6, '', { type: 160 }],
  [4, 8, '', { type: 159 }],
  [4, 11, { tribe_id: 301 }, { type: 'tribeMembers', tribe_id: 301 }],
  [4, 13, { question_id: 9 }, { type: 151, question_id: '9' }],
  [4, 13, { question_id: ' ' }],
  [5, 1, { question_id: 9 }, { type: 151, question_id: '9' }],
  [5, 1, ''],
  [7, 1, { content_id: 5 }, { type: 1, content_id: 5 }],
  [7, 2, { content_id: 5 }, { type: 2, content_id: 5 }],
  [7, 3, { item_id: '501' }, { type: 135, item_id: 501 }],
  [7, 4, {}, { type: 138 }],
  [7, 5, { activity_id: '6' }, { type: 4, content_id: 6 }],
  [7, 6, {}, { type: 136 }],
  [7, 7, { url: 'https://a.example/' }, { type: 166, url: 'https://a.example/' }],
  [7, 8, {}, { type: 108 }],
  [9, 1, {}],
]

test.each(cases)('a message %j/%j that says %j opens %j', (one_type, tow_type, values, target) => {
  const desc = values && JSON.stringify(values)
  // What the row itself is called must not pass for what it's about.
  expect(subjectOf({ id: 501, title: '新消息', one_type, tow_type, desc }).target).toEqual(target)
  if (typeof values !== 'object') return
  const texts = Object.entries(values).map(([name, value]) => [
    name,
    typeof value === 'object' ? JSON.stringify(value) : String(value),
  ])
  expect(
    subjectOf({ one_type: `${one_type}`, tow_type: `${tow_type}`, ...Object.fromEntries(texts) }).target,
  ).toEqual(target)
})

test.each(['broken', '[]', 'null', null])('the values %j are none', (desc) => {
  expect(subjectOf({ one_type: 2, tow_type: 63, desc }).target).toBeUndefined()
  expect(subjectOf({ one_type: 2, tow_type: 41, desc }).target).toEqual({ type: 101 })
})

test.each([
  [{ one_type: 4, tow_type: 5 }, 0],
  [{ one_type: 4, tow_type: 6 }, 3],
  [{ one_type: 4, tow_type: 8 }, 0],
  [{ one_type: 4, tow_type: 1 }, undefined],
])('%j was counted in the counter %j', (message, counter) => {
  expect(subjectOf(message).counter).toBe(counter)
})

test.each([
  [{ one_type: 2, tow_type: 12 }, true],
  [{ one_type: 1, tow_type: 2 }, false],
  [{ one_type: 4, tow_type: 1 }, false],
  [{ one_type: 5, tow_type: 1 }, false],
  [{ one_type: 9, tow_type: 1 }, false],
])('whether a link that says only %j opens nothing, not the message centre: %s', (message, isKnown) => {
  expect(subjectOf(message)).toEqual({ isKnown })
})
