import { expect, test } from 'vitest'
import { TribeInfo, TribeServiceItem } from '../../care'
import { noticeDate, noticePeriod } from './noticeTimes'
import { billOf, serviceOrderState, tribeServices } from './tribeServices'

test('services are told apart by their keyword, the cheapest first', () => {
  const items = [
    { id: 1, keyword: 'health_advice', price: '168' },
    { id: 2, service_keyword: 'report_advice', price: '88.0' },
    { id: 3, price: 49 },
    { id: 4, keyword: 'report_advice' },
  ].map(TribeServiceItem.fromJson)
  const { report, health } = tribeServices(items)
  expect([report, health].map((list) => list.map(({ id }) => id))).toEqual([
    [4, 2],
    [3, 1],
  ])
})

const news = { session: { unread_user: 3 } }

test.each([
  ['report', undefined, undefined],
  ['report', {}, { text: '0次' }],
  ['report', { remain_times: 3, status: 2 }, { text: '3次' }],
  ['report', { remain_times: 3, ...news }, { text: '去回复', pill: 'red' }],
  ['heart', undefined, undefined],
  ['heart', { status: 1 }, undefined],
  ['heart', { status: 2, ...news }, { text: '申请中', pill: 'blue' }],
  ['heart', { status: 10 }, { text: '锁定中', pill: 'blue' }],
  ['heart', { status: 4, endtime: 90_000 }, { text: '2天' }],
  ['heart', { status: 4, endtime: 90_000, ...news }, { text: '去回复', pill: 'red' }],
  ['heart', { endtime: 90_000 }, undefined],
] as const)('the card of "%s" with the bill %j shows %j', (kind, bill, shown) => {
  const tribe = TribeInfo.fromJson({ bill: { [kind === 'report' ? 'report' : 'health']: bill } })
  expect(serviceOrderState(billOf(tribe, kind), kind)).toEqual(shown)
})

test.each([
  ['2023-05-01 08:30:00', '2023-05-01 21:00:00', '2023/05/01', '2023.05.01 08:30 - 2023.05.01 21:00'],
  ['2023-05-01', undefined, '2023/05/01', '2023.05.01'],
  [undefined, undefined, '', ''],
])('a notice from %s to %s', (start, end, date, period) => {
  expect([noticeDate(start), noticePeriod(start, end)]).toEqual([date, period])
})
