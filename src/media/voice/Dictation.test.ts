import { beforeEach, expect, test, vi } from 'vitest'
import { isPermissionGranted } from '../../platform/permissions'
import { hideToast, toasts } from '../../ui/overlays/toast'
import { Dictation } from './Dictation'

vi.mock('../../platform/permissions')

/** The browser's recognition, of which a test says what it hears. */
class TestRecognition {
  static last: TestRecognition
  onresult(_: unknown) {}
  onerror(_: unknown) {}
  onend() {}
  start = vi.fn()
  stop = vi.fn()
  abort = vi.fn(() => {
    this.onerror({ error: 'aborted' })
    this.onend()
  })

  constructor() {
    TestRecognition.last = this
  }

  hear(transcript: string) {
    this.onresult({ resultIndex: 0, results: [[{ transcript }]] })
  }
}

let texts: string[]
let dictation: Dictation

beforeEach(() => {
  hideToast()
  vi.useFakeTimers()
  vi.stubGlobal('webkitSpeechRecognition', TestRecognition)
  vi.mocked(isPermissionGranted).mockResolvedValue(true)
  texts = []
  dictation = new Dictation((text) => texts.push(text))
  return () => vi.useRealTimers()
})

async function press() {
  dictation.press()
  await vi.advanceTimersByTimeAsync(0)
  return TestRecognition.last
}

test('pauses end nothing as long as the button is held, and the last words come after it', async () => {
  const first = await press()
  first.hear('咳嗽三天')
  first.onend()
  const second = TestRecognition.last
  second.onerror({ error: 'no-speech' })
  second.onend()
  const third = TestRecognition.last
  expect(new Set([first, second, third]).size).toBe(3)
  dictation.release()
  expect(dictation.state).toBe('ending')
  third.hear('没有发烧')
  third.onend()
  expect(texts).toEqual(['咳嗽三天', '没有发烧'])
  expect(dictation.state).toBe('idle')
  expect(toasts.current()).toBeUndefined()
})

test.each<[string, (recognition: TestRecognition) => unknown, string | undefined]>([
  ['silence', (one) => one.onend(), '没有听清，请按住按钮再说一次'],
  ['no network', (one) => one.onerror({ error: 'network' }), '语音输入不可用，请使用键盘的语音输入'],
  [
    'a service that never answers',
    () => vi.advanceTimersByTime(10_000),
    '语音输入不可用，请使用键盘的语音输入',
  ],
  ['a page that is left', () => dictation.dispose(), undefined],
])('%s ends it', async (_, happen, told) => {
  const recognition = await press()
  dictation.release()
  happen(recognition)
  expect(dictation.state).toBe('idle')
  expect(toasts.current()?.text).toBe(told)
  recognition.hear('太晚了')
  expect(texts).toEqual([])
})

test('who still holds the button when nobody listens any more is told', async () => {
  const first = await press()
  first.hear('咳嗽三天')
  first.onend()
  TestRecognition.last.onend()
  expect(dictation.state).toBe('idle')
  expect(toasts.current()?.text).toBe('没有听清，请按住按钮再说一次')
})

test('a browser without recognition says so', async () => {
  vi.stubGlobal('webkitSpeechRecognition', undefined)
  await press()
  expect(toasts.current()?.text).toContain('请使用键盘的语音输入')
})
