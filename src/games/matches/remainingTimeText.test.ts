import { expect, test } from 'vitest'
import { remainingTimeText } from './remainingTimeText'

test.each([
  [0, '0天00小时00分钟00秒'],
  [58, '00小时00分钟58秒'],
  [86_399, '23小时59分钟59秒'],
  [90_060, '1天01小时01分钟00秒'],
  [399_999, '4天15小时06分钟39秒'],
])('%d seconds are %s', (seconds, text) => {
  expect(remainingTimeText(seconds)).toBe(text)
})
