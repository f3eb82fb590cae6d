import { expect, test } from 'vitest'
import { clockText } from './clockText'

test.each([
  [5399, '1:29:59'],
  [3725, '1:02:05'],
  [0, '0:00:00'],
])('%d seconds read %s', (seconds, text) => {
  expect(clockText(seconds)).toBe(text)
})
