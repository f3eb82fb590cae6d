import { expect, test } from 'vitest'
import { TribeInfo } from '../../care'
import { billOf, serviceOrderState } from './serviceOrderState'

const news = { session: { unread_user: 3 } }

test.each([
  ['reportReading', undefined, undefined],
  ['reportReading', {}, { text: '0次' }],
  ['reportReading', { remain_times: 3, status: 2 }, { text: '3次' }],
  ['reportReading', { remain_times: 3, ...news }, { text: '去回复', pill: 'red' }],
  ['healthAdvice', undefined, undefined],
  ['healthAdvice', { status: 1 }, undefined],
  ['healthAdvice', { status: 2, ...news }, { text: '申请中', pill: 'blue' }],
  ['healthAdvice', { status: 10 }, { text: '锁定中', pill: 'blue' }],
  ['healthAdvice', { status: 4, endtime: 90_000 }, { text: '2天' }],
  ['healthAdvice', { status: 4, endtime: 90_000, ...news }, { text: '去回复', pill: 'red' }],
  ['healthAdvice', { endtime: 90_000 }, undefined],
] as const)('the card of "%s" with the bill %j shows %j', (kind, bill, shown) => {
  const tribe = TribeInfo.fromJson({ bill: { [kind === 'reportReading' ? 'report' : 'health']: bill } })
  expect(serviceOrderState(billOf(tribe, kind), kind)).toEqual(shown)
})
