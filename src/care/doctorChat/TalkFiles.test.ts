import '../../platform/testCaches'
import { beforeEach, expect, test, vi } from 'vitest'
import { TalkFiles } from './TalkFiles'

const md5 = '0cc175b9c0f1b6a831c399e269772661'
const other = '0'.repeat(32)
const request = vi.fn(async (_: string) => new Response('a'))

beforeEach(() => {
  request.mockClear()
  vi.stubGlobal('fetch', request)
})

test.each([
  ['a voice message', { type: 3, md5: md5.toUpperCase(), content: 'YQ==' }, true],
  ['a video', { type: 4, md5, content: 'YQ==' }, true],
  ['a picture', { type: 2, md5, content: 'YQ==' }, false],
  ['another file than it says', { type: 3, md5: other, content: 'YQ==' }, false],
  ['what is no file', { type: 3, md5, content: 'sent/1.wav' }, false],
])('%s from the socket', async (_, message, isKept) => {
  const files = new TalkFiles()
  await files.receive(message)
  expect(Boolean(files.addressOf(message.md5))).toBe(isKept)
})

test('a file passes the network once; a damaged one is played from where it lies', async () => {
  const page = new TalkFiles()
  page.fetch(md5, '/oss/voice')
  page.fetch(md5, '/oss/voice')
  page.fetch(other, '/oss/damaged')
  page.fetch('../../token', '/oss/odd')
  await vi.waitFor(() => expect(request).toHaveBeenCalledTimes(2))
  expect(page.addressOf(md5)).toMatch(/^blob:/)
  expect(page.addressOf(other)).toBeUndefined()
  page.dispose()

  const nextPage = new TalkFiles()
  nextPage.fetch(md5, '/oss/voice')
  await vi.waitFor(() => expect(nextPage.addressOf(md5)).toMatch(/^blob:/))
  expect(request).toHaveBeenCalledTimes(2)
})
