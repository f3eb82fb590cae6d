import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { reactions } from '../api/reactions'
import { layerStack } from '../ui/layers/LayerStack'
import { deviceStatusText, reportDeviceError } from './deviceStatus'

beforeEach(() => vi.useFakeTimers())

afterEach(() => {
  layerStack.set([])
  vi.useRealTimers()
})

test('several faults in a row are one dialog, and the next fault is told again', async () => {
  const report = vi.spyOn(reactions, 'report')
  reportDeviceError(5, '呼吸训练', 'onBreathePoint')
  reportDeviceError(4, '呼吸训练', 'onError')
  expect(layerStack.layers).toHaveLength(0)
  await vi.advanceTimersByTimeAsync(1000)
  reportDeviceError(5, '呼吸训练', 'onError')
  await vi.advanceTimersByTimeAsync(1000)
  expect(layerStack.layers).toHaveLength(1)

  layerStack.set([])
  await vi.advanceTimersByTimeAsync(0)
  reportDeviceError(3, '呼吸训练', 'onError')
  await vi.advanceTimersByTimeAsync(1000)
  expect(layerStack.layers).toHaveLength(1)
  expect(report).toHaveBeenCalledTimes(4)
})

test('knows no text for an unknown code', () => {
  expect([1, 6, 7].map(deviceStatusText)).toEqual(['非常抱歉，超时', '不支持该功能', ''])
})
