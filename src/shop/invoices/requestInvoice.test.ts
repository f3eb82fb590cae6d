import { expect, test } from 'vitest'
import { emailPattern } from './requestInvoice'

test.each([
  ['lin.xiao-feng+shop@mail.example.com', true],
  ['lin@example', false],
  ['lin..feng@example.com', false],
  [' lin@example.com', false],
  ['林@example.com', false],
])('mail can be sent to %j: %s', (address, isValid) => {
  expect(emailPattern.test(address)).toBe(isValid)
})
