import { expect, test } from 'vitest'
import { subjectOf } from './messageMeanings'

const jzrInfo = { id: 4, name: '陈玉兰' }

/** What a message of this kind and subtype says, and what it then opens. */
const cases: [kind: number, subtype: number | string, values: object | string, target?: object][] = [
  [1, 1, { order_no: '20250318' }],
  [1, 2, { order_no: '20250318', type: '1' }, { type: 'consultationChat', order_no: '20250318' }],
  [2, 1, { order_no: '20250318', type: '1' }, { type: 'consultation', order_no: '20250318' }],
  [2, 2, { url: 'https://news.example/' }, { type: 'webPage', url: 'https://news.example/' }],
  [2, 3, '', { type: 'consultations' }],
  [2, 4, '', { type: 'unpaidOrders' }],
  [2, 7, '', { type: 'pointsGoodsList' }],
  [2, 9, {}],
  [2, 10, { activity_id: '6' }, { type: 'activity', content_id: 6 }],
  [2, 10, { activity_id: 0 }],
  [2, 12, { question_id: 9 }, { type: 'question', question_id: 9 }],
  [2, 13, {}],
  [2, 14, { doctor_id: 801 }, { type: 'reportReadingChat', doctor_id: '801' }],
  [
    2,
    15,
    { url: 'https://a.example/' },
    { type: 'webPage', url: 'https://a.example/', title: '邀请开通健康指导服务' },
  ],
  [2, 16, { tribe_id: 301 }, { type: 'tribe', tribe_id: 301 }],
  [2, 29, { prescription_id: '5' }, { type: 'rehabManagement', prescription_id: 5 }],
  [2, 31, '', { type: 'asthmaDiary' }],
  [2, 33, {}, { type: 'webPage', url: '/api/veridaza/order/getorderrewardhtml', title: '详情' }],
  [2, 33, ''],
  [2, 35, { pkId: '9' }, { type: 'pkMatch', pk_id: 9 }],
  [2, 36, { jzrid: 4, user_id: '3' }, { type: 'person', jzrid: 4, user_id: 3 }],
  [2, 36, { jzrid: 4 }],
  [2, 37, { pk_id: '15' }, { type: 'pkMatch', pk_id: 15 }],
  [2, 37, { pk_id: 'abc' }],
  [2, 39, '', { type: 'training' }],
  [2, 40, '', { type: 'rankings' }],
  [2, 41, '', { type: 'breathTests' }],
  [2, 44, '', { type: 'trainingMethods' }],
  [2, 45, '', { type: 'training' }],
  [2, 46, '', { type: 'moneyTree' }],
  [2, 47, '', { type: 'birdGame' }],
  [2, 48, '', { type: 'myPkMatches' }],
  [2, 49, '', { type: 'vibrationTherapy' }],
  [2, 50, '', { type: 'reportHistory' }],
  [2, 51, { date: '2026-03-05', jzrInfo }, { type: 'testReports', date: '2026-03-05', jzrInfo }],
  [2, 51, { date: 'null', jzrInfo }],
  [2, 52, { groupKey: 'a1', jzrId: '4' }, { type: 'assessmentReport', groupKey: 'a1', jzrId: 4 }],
  [2, 52, { groupKey: 'a1', jzrId: 0 }],
  [
    2,
    53,
    { date: '2026-03-05', jzrInfo: JSON.stringify(jzrInfo) },
    { type: 'trainingReports', date: '2026-03-05', jzrInfo },
  ],
  [2, 54, { breath_id: 12, jzrInfo }, { type: 'breathReport', breath_id: 12, train_model: 0, jzrInfo }],
  [2, 54, { breath_id: 12, jzrInfo: {} }],
  [2, 55, { date: '2026-03-05', jzrInfo }, { type: 'therapyReports', date: '2026-03-05', jzrInfo }],
  [2, 56, { breath_id: '12', jzrInfo }, { type: 'vibrationReport', breath_id: 12, jzrInfo }],
  [2, 57, '', { type: 'pkHome' }],
  [2, 58, '', { type: 'pkMatches' }],
  [2, 59, '', { type: 'newPkMatch' }],
  [2, 60, { doctor_id: 801 }, { type: 'newQuestion', doctor_id: 801 }],
  [2, 61, { tribe_id: 301 }, { type: 'newTribeVideo', tribe_id: 301 }],
  [2, 62, { tribe_id: 301 }, { type: 'newDynamic', tribe_id: 301 }],
  [2, 63, {}, { type: 'plan', have_report: 0 }],
  [2, 63, ''],
  [2, 64, '', { type: 'sleepAid' }],
  [2, 65, '', { type: 'meditation' }],
  [2, 66, '', { type: 'community' }],
  [2, 67, {}, { type: 'community', key: -1 }],
  [2, 67, { key: 3 }, { type: 'community', key: 3 }],
  [2, 68, { id: 7 }, { type: 'topic', topic_id: 7 }],
  [2, 69, '', { type: 'newArticle' }],
  [2, 70, '', { type: 'newVideo' }],
  [2, 71, '', { type: 'shop' }],
  [2, 72, '', { type: 'invitation' }],
  [2, 73, '', { type: 'treatmentHome' }],
  [2, 74, '', { type: 'servicePack' }],
  [2, 75, '', { type: 'rehabTasks' }],
  [2, 76, '', { type: 'drugPlan' }],
  [2, 77, '', { type: 'persons' }],
  [2, 78, '', { type: 'nothing' }],
  [
    2,
    79,
    { url: 'https://a.example/', title: '雾霾' },
    { type: 'webPage', url: 'https://a.example/', title: '雾霾' },
  ],
  [2, 79, { title: '雾霾' }],
  [2, 80, { question_id: '9' }, { type: 'question', question_id: 9 }],
  [2, 'constructor', {}],
  [2, 0, { session_type: 1 }, { type: 'productChat' }],
  [2, 0, { session_type: 8, doctor_id: 801 }, { type: 'healthAdviceChat', doctor_id: '801' }],
  [2, 0, { session_type: 8, doctor_id: 'null' }],
  [3, 2, '', { type: 'ordersOnTheirWay' }],
  [3, 4, '', { type: 'unpaidOrders' }],
  [3, 9, '', { type: 'orders' }],
  [4, 1, { cont_id: '88', type: 1 }, { type: 'article', content_id: 88 }],
  [4, 9, { cont_id: 88, type: 2 }, { type: 'video', content_id: 88 }],
  [4, 9, ''],
  [4, 4, { cont_id: 88 }],
  [4, 5, '', { type: 'fans' }],
  [4, 6, { cont_id: 88 }, { type: 'article', content_id: 88 }],
  [4, 6, '', { type: 'likes' }],
  [4, 8, '', { type: 'follows' }],
  [4, 11, { tribe_id: 301 }, { type: 'tribeMembers', tribe_id: 301 }],
  [4, 13, { question_id: 9 }, { type: 'question', question_id: '9' }],
  [4, 13, { question_id: ' ' }],
  [5, 1, { question_id: 9 }, { type: 'question', question_id: '9' }],
  [5, 1, ''],
  [7, 1, { content_id: 5 }, { type: 'article', content_id: 5 }],
  [7, 2, { content_id: 5 }, { type: 'video', content_id: 5 }],
  [7, 3, { item_id: '501' }, { type: 'product', item_id: 501 }],
  [7, 4, {}, { type: 'coupons' }],
  [7, 5, { activity_id: '6' }, { type: 'activity', content_id: 6 }],
  [7, 6, {}, { type: 'pointsCentre' }],
  [7, 7, { url: 'https://a.example/' }, { type: 'untitledWebPage', url: 'https://a.example/' }],
  [7, 8, {}, { type: 'breathingData' }],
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
  expect(subjectOf({ one_type: 2, tow_type: 41, desc }).target).toEqual({ type: 'breathTests' })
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
