import { afterEach, expect, test, vi } from 'vitest'
import { layerStack } from '../layers/LayerStack'
import { whileLoading } from './loading'
import { showModalDialog } from './overlay'

afterEach(() => {
  vi.useRealTimers()
})

test('a box that stays after the answer closes nothing that has come since', async () => {
  vi.useFakeTimers()
  expect(await whileLoading(Promise.resolve('followed'), { lingers: 2000 })).toBe('followed')
  const box = layerStack.top!
  vi.advanceTimersByTime(1999)
  expect(layerStack.top).toBe(box)

  box.back()
  const dialog = showModalDialog(() => null)
  vi.advanceTimersByTime(1)
  expect(layerStack.top).toBe(dialog)
})
