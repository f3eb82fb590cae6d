import { expect, test, vi } from 'vitest'
import { showAlertToast, showHint, showToast, toasts, toastsRead } from './toast'

test('an alarm is read first, then the newest of what came meanwhile, and then what can wait', async () => {
  vi.useFakeTimers()
  const shown: (string | undefined)[] = []
  toasts.subscribe(() => shown.push(toasts.current()?.text))
  showHint('faster', 'green')
  showAlertToast('stop')
  void toastsRead().then(() => showToast('news'))
  showToast('breathe again')
  showHint('slower', 'red')
  showToast('trainer lost')
  await vi.advanceTimersByTimeAsync(2999)
  expect(shown).toEqual(['faster', 'stop'])
  await vi.advanceTimersByTimeAsync(10_000)
  expect(shown).toEqual(['faster', 'stop', 'trainer lost', undefined, 'news', undefined])
  vi.useRealTimers()
})
