import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { config } from '../platform/config'
import { backEndMoment, setBackEndClock } from './backEndClock'

const HOUR = 3_600_000
const NOW = Date.parse('2026-03-09T04:00:00Z')

beforeEach(() => {
  vi.useFakeTimers({ now: NOW })
  vi.spyOn(config, 'backEndZone', 'get').mockReturnValue('+08:00')
})
afterEach(() => {
  setBackEndClock(new Date().toUTCString())
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test.each([
  ['of a right clock', 'Mon, 09 Mar 2026 04:00:00 GMT', 0],
  ['of one that is an hour ahead', 'Mon, 09 Mar 2026 03:00:00 GMT', HOUR],
  ['that cannot be read', null, 0],
])('with the date %s a deadline is where the back end has it', (_, date, later) => {
  setBackEndClock(date)
  expect(backEndMoment('2026-03-09 12:24:00')).toBe(NOW + 24 * 60_000 + later)
  expect(backEndMoment('2026-03-09T12:24:00+09:00')).toBe(NOW - 36 * 60_000 + later)
})

test('a clock that was put right counts again', () => {
  setBackEndClock('Mon, 09 Mar 2026 03:00:00 GMT')
  setBackEndClock('Mon, 09 Mar 2026 04:00:00 GMT')
  expect(backEndMoment('2026-03-09 12:00:00')).toBe(NOW)
})
