import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { reactions } from '../api/reactions'
import { Page, PageModel } from '../navigation/Page'
import { layerStack } from '../ui/layers/LayerStack'
import { shown } from '../ui/shown'
import { deviceStatusText, reportDeviceError } from './deviceStatus'

let page: Page

const newPage = () =>
  new Page(
    { name: 'Training', load: async () => ({ default: (page) => shown(new PageModel(page), () => null) }) },
    undefined,
  )

beforeEach(() => {
  vi.useFakeTimers()
  page = newPage()
  layerStack.set([newPage(), page])
})

afterEach(() => {
  layerStack.set([])
  vi.useRealTimers()
})

const reportFault = (onKnown?: () => void) => reportDeviceError(page, 5, '呼吸训练', 'onError', onKnown)
const oneSecond = () => vi.advanceTimersByTimeAsync(1000)

test('several faults in a row are one dialog, which the back key answers too, and the next fault is told again', async () => {
  const report = vi.spyOn(reactions, 'report')
  const onKnown = vi.fn()
  for (const times of [1, 2]) {
    reportFault(onKnown)
    reportFault(onKnown)
    await oneSecond()
    reportFault(onKnown)
    await oneSecond()
    expect(layerStack.layers).toHaveLength(3)
    layerStack.top!.back()
    await oneSecond()
    expect(onKnown).toHaveBeenCalledTimes(times)
  }
  expect(report).toHaveBeenCalledTimes(6)
})

test('a fault is told on its own page alone: not after that has closed, and on the next one at once', async () => {
  const onKnown = vi.fn()
  reportFault(onKnown)
  page.close()
  page = newPage()
  layerStack.add(page)
  reportFault()
  await oneSecond()
  expect(layerStack.layers).toHaveLength(3)
  layerStack.top!.back()
  await oneSecond()
  expect([onKnown.mock.calls, page.isOpen]).toEqual([[], false])
})

test('knows no text for an unknown code', () => {
  expect([1, 6, 7].map(deviceStatusText)).toEqual(['非常抱歉，超时', '不支持该功能', ''])
})
