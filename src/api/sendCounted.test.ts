import { expect, test, vi } from 'vitest'
import { ApiResult } from './ApiResult'
import { arrivedBefore, sendCounted } from './sendCounted'

test('who taps on another page while one is still on its way means the same one', async () => {
  let arrive = (_: ApiResult) => {}
  const send = vi.fn(() => new Promise<ApiResult>((resolve) => (arrive = resolve)))
  const cup = { seen: 0, count: async () => 0, send }
  const first = sendCounted('cups', cup)
  const second = sendCounted('cups', cup)
  const saved = new ApiResult({ code: 1 })
  arrive(saved)
  expect(await first).toBe(saved)
  expect(await second).toBe(arrivedBefore)
  expect(send).toHaveBeenCalledOnce()
})
