import { expect, test } from 'vitest'
import { checks } from './checks'

test.each([
  ['abcd1234', true],
  ['密码密码密码12', true],
  ['a'.repeat(31) + 1, true],
  ['a'.repeat(32) + 1, false],
  ['abc1234', false],
  ['abc1234 ', false],
  ['12345678', false],
  ['abcdefgh', false],
  ['!@#$%^&*', false],
])('the new password %j passes: %s', (password, passes) => {
  expect(checks.newPassword(password) === undefined).toBe(passes)
})
