import { expect, test, vi } from 'vitest'
import { layerStack } from '../ui/layers/LayerStack'
import { textOnTop } from '../ui/layers/testText'
import { untilRead } from './untilRead'

test('what nobody must miss outlasts the back key, and comes up again where all dialogs have closed', async () => {
  untilRead({ message: '请立即用药' })
  const isShown = () => vi.waitFor(() => expect(textOnTop()).toContain('请立即用药'))
  await isShown()
  layerStack.top!.back()
  expect(layerStack.layers).toHaveLength(1)
  layerStack.set([])
  await isShown()
})
