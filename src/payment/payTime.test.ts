/*
 * Checks how the text for the time left to pay becomes a moment, and when unpaid orders are loaded
 * anew. The clock is faked, so deadlines move only as a test advances it. The stubbed document
 * stays visible, and an event on it plays the user's return.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { BaseModel } from '../ui/BaseModel'
import { payableUntil, reloadUnpaid } from './payTime'

const page = Object.assign(new EventTarget(), { hidden: false })
const comeBack = () => page.dispatchEvent(new Event('visibilitychange'))

beforeEach(() => {
  // Must lie well above 10 seconds: `reloadUnpaid` counts from 0 until its first load, so a clock
  // that began at 0 would hold back the load expected at 5 seconds.
  vi.useFakeTimers({ now: 1_000_000 })
  vi.stubGlobal('document', page)
})
afterEach(() => {
  vi.useRealTimers()
})

test.each([
  ['1小时30分钟', 5400],
  ['0小时0分钟', 0],
  [' 12 小时 5 分钟', 43_500],
  ['29分钟', 1740],
  ['0', undefined],
  ['30分钟后', undefined],
  [undefined, undefined],
])('%s to pay', (timeLeft, seconds) => {
  expect(payableUntil(timeLeft)).toBe(seconds === undefined ? undefined : 1_000_000 + seconds * 1000)
})

test('a time that has run out is asked about once, and then every 10 seconds as long as it stays so', async () => {
  const model = new BaseModel()
  const reload = vi.fn()
  let deadline: number | undefined = Date.now() + 5000
  reloadUnpaid(model, () => [undefined, deadline], reload)
  await vi.advanceTimersByTimeAsync(4000)
  expect(reload).toHaveBeenCalledTimes(0)
  await vi.advanceTimersByTimeAsync(1000)
  expect(reload).toHaveBeenCalledTimes(1)
  // After the load at 5 seconds the next ones are due at 15 and 25, which makes three.
  await vi.advanceTimersByTimeAsync(20_000)
  expect(reload).toHaveBeenCalledTimes(3)
  deadline = undefined
  await vi.advanceTimersByTimeAsync(20_000)
  expect(reload).toHaveBeenCalledTimes(3)
  model.dispose()
})

test('who comes back to the app may have paid meanwhile', () => {
  const model = new BaseModel()
  const reload = vi.fn()
  let deadline: number | undefined = Date.now() + 5000
  reloadUnpaid(model, () => [deadline], reload)
  comeBack()
  expect(reload).toHaveBeenCalledTimes(1)
  deadline = undefined
  comeBack()
  expect(reload).toHaveBeenCalledTimes(1)
  model.dispose()
})
