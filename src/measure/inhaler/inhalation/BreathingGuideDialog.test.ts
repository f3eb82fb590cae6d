import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { layerStack } from '../../../ui/layers/LayerStack'
import { BreathingGuideDialog, buildExhaleGuideOptions, type GuideDialogType } from './BreathingGuideDialog'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  layerStack.set([])
  vi.useRealTimers()
})

const isOpen = () => layerStack.layers.length > 0

test('the card to breathe out closes itself, and no sooner when it is shown anew', async () => {
  const card = new BreathingGuideDialog(buildExhaleGuideOptions())
  vi.advanceTimersByTime(1500)
  buildExhaleGuideOptions(card)
  vi.advanceTimersByTime(1900)
  expect(isOpen()).toBe(true)
  vi.advanceTimersByTime(100)
  await card.closed
})

test('counts the seconds down beside its picture, and goes on where something else is shown', () => {
  const imageIntro = (secondsLeft: string) => secondsLeft
  const card = new BreathingGuideDialog({ title: '均匀涂抹', imageIntro, miao: 5000 })
  vi.advanceTimersByTime(2000)
  expect(card.secondsLeft).toBe(3)
  card.updateGuideDialog({ title: '不要吹气', imageIntro, miao: 9000 })
  vi.advanceTimersByTime(2000)
  expect(card.secondsLeft).toBe(7)
})

test.each<[GuideDialogType, boolean, boolean]>([
  ['Exhale', false, false],
  ['Even', true, false],
  ['ApplyMedicine', false, true],
  ['Vertical', true, true],
])('%s: a tap closes it is %s, the back key closes it is %s', (type, byTap, byBackKey) => {
  const tapped = new BreathingGuideDialog({ title: type, type })
  tapped.tapped()
  expect(isOpen()).toBe(!byTap)
  layerStack.set([])
  new BreathingGuideDialog({ title: type, type })
  layerStack.top!.back()
  expect(isOpen()).toBe(!byBackKey)
})
