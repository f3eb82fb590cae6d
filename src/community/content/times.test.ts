/*
 * Checks the three time formats against a clock that stands still, so that elapsed times are the
 * same on each run.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { formatElapsedTime, formatPostTime, videoDurationText } from './times'

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T08:00:30') })
  return () => vi.useRealTimers()
})

test.each([
  ['', '时间格式错误'],
  ['gestern', '时间格式错误'],
  ['2026-03-10 07:05:00', '今天 7:05'],
  ['2026-03-10 09:05:00', '今天 9:05'],
  ['2026-03-09 23:00:00', '9小时前'],
  ['2026-03-09 02:00:00', '1天前'],
  ['2026-03-03 08:00:00', '7天前'],
  ['2026-03-02 08:00:00', '2026-03-02'],
  // The phone's clock is behind.
  ['2026-03-11 09:00:00', '今天 8:00'],
])('what was written at "%s" says %s', (time, text) => {
  expect(formatPostTime(time)).toBe(text)
})

// 30 hours hold one whole day, so "昨天"; 50 hours hold two. A time still to come gives a negative
// difference, which passes no threshold and ends at "刚刚".
test.each([
  [undefined, ''],
  ['2026-03-10 07:55:59', '刚刚'],
  ['2026-03-10 07:54:59', '6分钟前'],
  ['2026-03-10 06:30:00', '1小时前'],
  ['2026-03-09 02:00:00', '昨天'],
  ['2026-03-08 06:00:00', '2天前'],
  ['2026-03-02 08:00:00', '2026-03-02'],
  ['2026-03-12 08:00:00', '刚刚'],
])('below a name %s says "%s"', (time, text) => {
  expect(formatElapsedTime(time)).toBe(text)
})

// 3725 s are 3600 + 120 + 5, so 1:02:05. Anything but digits counts as 0, which shows nothing.
test.each([
  ['75', '0:01:15'],
  ['3725', '1:02:05'],
  ['0', ''],
  ['7.5', ''],
  [undefined, ''],
])('a video of %s s shows "%s"', (audioTime, text) => {
  expect(videoDurationText(audioTime)).toBe(text)
})
