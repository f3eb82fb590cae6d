import { expect, test } from 'vitest'
import { momentOf } from './dates'

test('a moment without a zone is the user’s own time, and what is no date is none', () => {
  const morning = new Date(2026, 2, 9, 8).getTime()
  expect(momentOf('2026-03-09 08:00:00')).toBe(morning)
  expect(momentOf('2026-03-09T08:00:00.123456')).toBe(morning + 123)
  expect(momentOf('2026-03-09 08:00:00Z')).toBe(Date.UTC(2026, 2, 9, 8))
  expect(momentOf('2026-03-09')).toBe(new Date(2026, 2, 9).getTime())
  for (const text of ['2026030900010001', '0000-00-00 00:00:00', 'order 12', '']) {
    expect(momentOf(text)).toBeUndefined()
  }
})
