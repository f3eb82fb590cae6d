import { expect, test } from 'vitest'
import { TribeServiceItem } from '../../care'
import { noticeDate, noticePeriod } from './noticeTimes'
import { tribeServices } from './tribeServices'

test('services are told apart by their keyword, the cheapest first', () => {
  const items = [
    { id: 1, keyword: 'health_advice', price: '168' },
    { id: 2, service_keyword: 'report_advice', price: '88.0' },
    { id: 3, price: 49 },
    { id: 4, keyword: 'report_advice' },
  ].map(TribeServiceItem.fromJson)
  const { reportReading, healthAdvice } = tribeServices(items)
  expect([reportReading, healthAdvice].map((list) => list.map(({ id }) => id))).toEqual([
    [4, 2],
    [3, 1],
  ])
})

test.each([
  ['2023-05-01 08:30:00', '2023-05-01 21:00:00', '2023/05/01', '2023.05.01 08:30 - 2023.05.01 21:00'],
  ['2023-05-01', undefined, '2023/05/01', '2023.05.01'],
  [undefined, undefined, '', ''],
])('a notice from %s to %s', (start, end, date, period) => {
  expect([noticeDate(start), noticePeriod(start, end)]).toEqual([date, period])
})
