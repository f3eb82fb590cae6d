import { expect, test } from 'vitest'
import { unreadText } from './unreadText'

test.each([
  [-1, undefined],
  [0, undefined],
  [1, '1'],
  [99, '99'],
  [100, '···'],
])('a badge for %i says %s', (count, text) => {
  expect(unreadText(count)).toBe(text)
})
