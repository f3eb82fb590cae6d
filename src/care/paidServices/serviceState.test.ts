import { expect, test } from 'vitest'
import { localTime } from '../../platform/dates'
import { formatCountdownSeconds, formatRemainingTime } from './remainingTime'
import { ServiceBill } from './ServiceBill'
import { serviceState } from './serviceState'

const now = new Date('2026-03-09T08:00').getTime()
const HOUR = 3600
const DAY = 24 * HOUR
/** As the back end writes the moment in so many seconds. */
const inTime = (seconds: number) => localTime(new Date(now + seconds * 1000))

const guidance = (json?: object) => serviceState('healthAdvice', json && ServiceBill.fromJson(json), { now })
const reading = (json?: object, hasUnsentReport = false) =>
  serviceState('reportReading', json && ServiceBill.fromJson(json), { now, hasUnsentReport })

const toBuy = { mayTalk: false, hint: '点击【开通咨询服务】可咨询顾问' }
const buyButton = { text: '开通咨询服务', action: 'buy' }
const inReview = { mayTalk: false, hint: '请等待顾问审核' }

test.each([
  ['that nothing is known of', undefined, toBuy],
  ['that wasn’t bought', {}, { ...toBuy, button: buyButton }],
  ['that is over', { status: 3, days: '7' }, { ...toBuy, button: buyButton }],
  [
    'that the adviser looks at',
    { status: 1, days: '7', examine_time: inTime(2 * HOUR + 5) },
    {
      ...inReview,
      rights: { text: '权益剩余天数 7天', mayLeave: true },
      button: { text: '顾问审核倒计时: 2小时0分钟5秒' },
      deadline: now + (2 * HOUR + 5) * 1000,
    },
  ],
  [
    'that comes without its figures',
    { status: 1 },
    {
      ...inReview,
      rights: { text: '权益剩余天数 天', mayLeave: true },
      button: { text: '顾问审核倒计时: ' },
    },
  ],
  [
    'that runs',
    { status: 2, end_time: inTime(3 * DAY - 1) },
    {
      mayTalk: true,
      rights: { text: '权益剩余天数 2天', mayLeave: true },
      deadline: now + (3 * DAY - 1) * 1000,
    },
  ],
  [
    'whose time is up',
    { status: 2, end_time: inTime(0) },
    { mayTalk: true, rights: { text: '权益剩余天数 ', mayLeave: true }, deadline: now },
  ],
  [
    'that is being ended',
    { status: 5, end_time: inTime(HOUR) },
    {
      mayTalk: true,
      rights: { text: '权益剩余天数 1天', mayLeave: false },
      deadline: now + HOUR * 1000,
    },
  ],
])('the chat of health guidance %s', (_, bill, shown) => {
  expect(guidance(bill)).toEqual(shown)
})

const toRead = { mayTalk: false, hint: '点击【报告解读】可咨询顾问' }
const asked = { status: 2, remain_times: 3, end_time: inTime(DAY), response_time: inTime(90) }

test.each([
  ['while nothing is known', undefined, toRead],
  [
    'without any reading left',
    { status: 2 },
    { ...toRead, button: { text: '报告解读（剩余次数0）', action: 'startReading' } },
  ],
  [
    'with readings left',
    { status: 2, remain_times: 3, session: null },
    { ...toRead, button: { text: '报告解读（剩余次数3）', action: 'startReading' } },
  ],
  [
    'until the adviser answers',
    { ...asked, session: { id: 1 } },
    { ...toRead, button: { text: '应答倒计时: 1分钟30秒' }, deadline: now + 90_000 },
  ],
  [
    'when the answer is late',
    { ...asked, response_time: inTime(0), session: { id: 1 } },
    { ...toRead, button: { text: '应答倒计时: ' }, deadline: now },
  ],
  [
    'once the adviser has answered',
    { ...asked, session: { id: 1, message_count: 2 } },
    { mayTalk: true, end: '本次服务将在1天0小时0分钟0秒后结束', deadline: now + DAY * 1000 },
  ],
  [
    'when its time is up',
    { ...asked, end_time: inTime(0), session: { id: 1, message_count: 2 } },
    { mayTalk: true, end: '本次服务已结束', deadline: now },
  ],
  ['whose end nobody knows', { status: 2, session: { id: 1, message_count: 2 } }, { mayTalk: true }],
  [
    'once it’s over',
    { ...asked, status: 3, session: { id: 1, message_count: 2 } },
    { ...toRead, button: { text: '报告解读（剩余次数3）', action: 'startReading' } },
  ],
])('the chat about a report %s', (_, bill, shown) => {
  expect(reading(bill)).toEqual(shown)
})

test('a report that hasn’t reached the adviser can be sent again while its reading runs, and only then', () => {
  expect(reading({ ...asked, session: { id: 1 } }, true).button?.action).toBe('sendReport')
  expect(reading({ status: 2, remain_times: 3 }, true).button?.action).toBe('startReading')
})

test.each([
  [30, '30秒', '1天', '30秒'],
  [60, '1分钟0秒', '1天', '60秒'],
  [61, '1分钟1秒', '1天', '1分1秒'],
  [HOUR, '1小时0分钟0秒', '1天', '1小时0秒'],
  [DAY, '1天0小时0分钟0秒', '1天', '24小时0秒'],
  [2 * DAY + 3661, '2天1小时1分钟1秒', '2天', '49小时1分1秒'],
  [0, '', '', '0'],
  [-90, '', '', '0'],
])('%i seconds are written as %o, %o and %o', (seconds, text, days, short) => {
  expect(formatRemainingTime(inTime(seconds), { now })).toBe(text)
  expect(formatRemainingTime(inTime(seconds), { now, daysOnly: true })).toBe(days)
  expect(formatCountdownSeconds(seconds)).toBe(short)
})

test('what is no date has no remaining time', () => {
  expect(formatRemainingTime('soon')).toBe('时间格式错误')
})
