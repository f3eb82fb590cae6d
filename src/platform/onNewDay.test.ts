import { expect, onTestFinished, test, vi } from 'vitest'
import { onNewDay } from './onNewDay'

test('whoever keeps the app open over midnight has the new day at once, and each day just once', () => {
  vi.stubGlobal('document', new EventTarget())
  vi.useFakeTimers({ now: new Date(2026, 2, 1, 23, 58) })
  onTestFinished(() => void vi.useRealTimers())
  const ended = vi.fn()
  const stop = onNewDay(ended)
  vi.advanceTimersByTime(119_999)
  expect(ended).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  document.dispatchEvent(new Event('visibilitychange'))
  expect(ended.mock.calls).toEqual([['2026-03-01']])
  stop()
  vi.advanceTimersByTime(86_400_000)
  expect(ended).toHaveBeenCalledOnce()
})
