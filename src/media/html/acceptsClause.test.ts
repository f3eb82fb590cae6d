/*
 * Checks that `acceptsClause` holds its dialog back during a measurement. Two calls wait for the
 * same clause, one of them is aborted meanwhile, and the layers on `layerStack` tell what was
 * shown.
 */
import { expect, test, vi } from 'vitest'
import { ApiResult } from '../../api'
import { definePage, Page } from '../../navigation/Page'
import { layerStack } from '../../ui/layers/LayerStack'
import { acceptsClause } from './acceptsClause'

vi.mock(import('../../api'), async (original) => ({
  ...(await original()),
  apiGet: async () => new ApiResult({ code: 1, data: { content: '<p>不能代替诊断和急救</p>' } }),
}))
vi.mock('./HtmlContent', () => ({ HtmlContent: () => null }))

test('a clause that comes while somebody is measured is shown after that, if it still matters', async () => {
  vi.useFakeTimers()
  const isMeasuring = vi.spyOn(Page.prototype, 'isMeasuring', 'get').mockReturnValue(true)
  // Its loader never resolves, so the page stays one layer without content.
  layerStack.set([
    new Page(
      definePage('TestPage', () => new Promise<never>(() => {})),
      undefined,
    ),
  ])
  const [open, left] = [new AbortController(), new AbortController()]
  const options = { title: '', clause: '', appType: 1, refuseText: '', agreeText: '', agree: () => true }
  // Listens for the rejection before `abort` causes it, so that it's never unhandled.
  const unwanted = expect(acceptsClause({ ...options, signal: left.signal })).rejects.toThrow()
  void acceptsClause({ ...options, signal: open.signal })
  await vi.advanceTimersByTimeAsync(60_000)
  expect(layerStack.layers).toHaveLength(1)

  left.abort()
  isMeasuring.mockReturnValue(false)
  await vi.advanceTimersByTimeAsync(1500)
  // The page and one dialog: the aborted call throws before it shows its own.
  expect(layerStack.layers).toHaveLength(2)
  await unwanted
})
