import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { beginUserSession } from '../../session/session'
import { uploadChatMedia } from './uploadChatMedia'

const standIn = serveRequests()

beforeEach(async () => beginUserSession(await standIn.token()))

const fileOf = (type: string) => new File(['123'], 'file', { type })

test('both sides of a chat can read an uploaded file at its address, each at one of its own', async () => {
  const addresses = [await uploadChatMedia(fileOf('audio/mp4')), await uploadChatMedia(fileOf('video/mp4'))]
  expect(addresses[0]).not.toBe(addresses[1])
  for (const [at, type] of ['audio/mp4', 'video/mp4'].entries()) {
    const response = await fetch(addresses[at]!)
    expect(response.headers.get('content-type')).toBe(type)
    expect(await response.text()).toBe('123')
  }
})

test.each([
  ['image/jpeg', '图片上传失败，请稍后重试'],
  ['video/mp4', '视频上传失败，请稍后重试'],
  ['audio/webm', '发送语音消息出错，请刷新重试。'],
])('a %s that the store refuses, or that finds no network, is told of', async (type, message) => {
  await standIn.fail({ kind: 'answer', path: 'appcommon/getqiniuToken', code: 1, data: 'expired', times: 1 })
  await expect(uploadChatMedia(fileOf(type))).rejects.toThrow(message)
  vi.mocked(fetch).mockRejectedValue(new TypeError('no network'))
  await expect(uploadChatMedia(fileOf(type))).rejects.toThrow(message)
})
