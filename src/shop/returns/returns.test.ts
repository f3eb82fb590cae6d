import { expect, test } from 'vitest'
import { AfterSaleRecord } from './AfterSaleRecord'
import { afterSaleStatus } from './afterSaleStatus'
import { HISTORY, POSSIBLE, UNDER_WAY } from './fetchAfterSales'
import { ProgressEntry, progressTimeline } from './progressTimeline'

test.each([
  [1, ['', '退货中-等待审核', '退货等待审核']],
  [2, ['', '换货中-等待审核', '换货等待审核']],
  [undefined, ['', '换货中-等待审核', '换货等待审核']],
])('how an application of type %s is going, in each list', (type, texts) => {
  const record = AfterSaleRecord.fromJson({ id: 1, type, status_text: '等待审核' })
  expect([POSSIBLE, UNDER_WAY, HISTORY].map((status) => afterSaleStatus(record, status))).toEqual(texts)
})

const entry = (title: string, create_time: string) => ProgressEntry.fromJson({ title, create_time })

test('between a request and what comes of it the shop looks at it', () => {
  const received = [entry('提交申请', '1日 8:00'), entry('审核通过', '2日 9:00')]
  const shown = progressTimeline(received).map(({ title, create_time, index }) => [title, create_time, index])
  expect(shown).toEqual([
    ['审核通过', '2日 9:00', 2],
    ['等待审核', '1日 8:00', 1],
    ['提交申请', '1日 8:00', 0],
  ])
  expect(received).toHaveLength(2)
  expect(progressTimeline([])).toMatchObject([{ title: '等待审核', index: 0 }])
})
