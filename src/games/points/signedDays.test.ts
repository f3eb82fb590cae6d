import { expect, test } from 'vitest'
import { signedDays } from './signedDays'

test.each([
  ['no day yet', 0, false, 0],
  ['some days', 3, false, 3],
  ['a whole week, today among them', 7, true, 7],
  ['a whole week until yesterday', 7, false, 0],
  ['the day after that', 8, true, 7],
])('%s', (_, streak, signedToday, ticks) => {
  expect(signedDays(streak, signedToday)).toBe(ticks)
})
