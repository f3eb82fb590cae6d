import '../sound/testAudio'
import { beforeEach, expect, test, vi } from 'vitest'
import { isPermissionGranted, requestPermission } from '../../platform/permissions'
import { recordVoice, type VoiceRecording } from '../../platform/recordVoice'
import { hideToast, toasts } from '../../ui/overlays/toast'
import { VoiceMessageTaker } from './VoiceMessageTaker'

vi.mock('../../platform/permissions')
vi.mock('../../platform/recordVoice')

const recording = (seconds: number) => ({ file: new File(['voice'], 'voice.m4a'), seconds })
const discard = vi.fn()
let sent: VoiceRecording[]
let taker: VoiceMessageTaker

beforeEach(() => {
  hideToast()
  vi.clearAllMocks()
  sent = []
  taker = new VoiceMessageTaker((one) => sent.push(one))
  vi.mocked(isPermissionGranted).mockResolvedValue(true)
  vi.mocked(recordVoice).mockImplementation(async () => ({ finish: async () => recording(3), discard }))
})

test.each([
  ['straight up by 100 pixels', [400], 1],
  ['further than that', [399.5], 0],
  ['away and back again', [300, 450], 1],
])('a finger that slides %s', async (_, way, messages) => {
  taker.press(500)
  for (const y of way) taker.move(y)
  await taker.release()
  await vi.waitFor(() => expect(sent).toHaveLength(messages))
  expect(discard).toHaveBeenCalledTimes(1 - messages)
})

test('a finger that rests after a message was taken back records anew', async () => {
  taker.press(500)
  taker.move(300)
  await taker.release()
  taker.press(500)
  await taker.release()
  expect(sent).toHaveLength(1)
})

test('what is shorter than a second is not sent', async () => {
  vi.mocked(recordVoice).mockResolvedValue({ finish: async () => recording(0), discard })
  taker.press(500)
  await taker.release()
  expect(sent).toEqual([])
  expect(toasts.current()?.text).toBe('时间过短')
})

test('a press that brings up the question for the microphone is no recording', async () => {
  vi.mocked(isPermissionGranted).mockResolvedValue(false)
  vi.mocked(requestPermission).mockResolvedValue(false)
  taker.press(500)
  await vi.waitFor(() => expect(taker.isHeld).toBe(false))
  await taker.release()
  expect(recordVoice).not.toHaveBeenCalled()
  expect(toasts.current()?.text).toContain('获取权限失败')
})

test.each([
  ['NotReadableError', '录音失败，请重试'],
  ['NotAllowedError', '获取权限失败'],
])('a microphone that cannot be had (%s) ends the press and is told of', async (name, told) => {
  vi.mocked(recordVoice).mockRejectedValue(new DOMException('', name))
  taker.press(500)
  await vi.waitFor(() => expect(toasts.current()?.text).toBe(told))
  expect(taker.isHeld).toBe(false)
})

test('a call in the middle of it discards it, which the user is told when they are back', async () => {
  const document = Object.assign(new EventTarget(), { hidden: true })
  vi.stubGlobal('document', document)
  taker.press(500)
  taker.interrupt()
  await vi.waitFor(() => expect(discard).toHaveBeenCalledOnce())
  expect(toasts.current()).toBeUndefined()
  document.hidden = false
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.waitFor(() => expect(toasts.current()?.text).toBe('录音已中断，请重新录音'))
  await taker.release()
  expect(sent).toEqual([])
})

test('a page that closes lets go of a microphone that opens only then', async () => {
  taker.press(500)
  taker.dispose()
  await vi.waitFor(() => expect(discard).toHaveBeenCalledOnce())
  expect(sent).toEqual([])
})
