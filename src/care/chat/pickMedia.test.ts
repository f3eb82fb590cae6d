import { beforeEach, expect, test, vi } from 'vitest'
import { pickFiles } from '../../platform/files/pickFiles'
import { hideToast, toasts } from '../../ui/overlays/toast'
import { pickMedia } from './pickMedia'

vi.mock('../../platform/files/pickFiles')

beforeEach(hideToast)

vi.stubGlobal('createImageBitmap', async ({ type }: File) => {
  if (type === 'image/heic') throw new DOMException('', 'InvalidStateError')
  return { close() {} }
})

async function pick() {
  const picked = []
  for await (const one of pickMedia('album')) picked.push(one)
  return picked
}

function fileOf(type: string, size = 1) {
  const file = new File([], 'file', { type })
  Object.defineProperty(file, 'size', { value: size })
  return file
}

const photo = fileOf('image/jpeg')

test.each([
  [
    'what it is, whichever button it was chosen by',
    [photo, fileOf('video/mp4')],
    ['picture', 'video'],
    undefined,
  ],
  ['nine at once', Array(10).fill(photo), Array(9).fill('picture'), '一次最多发送9个，其余未发送'],
  ['the largest video', [fileOf('video/mp4', 22_020_095)], ['video'], undefined],
  ['no larger one', [fileOf('video/mp4', 22_020_096), photo], ['picture'], '视频限制在20M以内,请压缩后发送'],
  [
    'no photo that nobody could see',
    [photo, fileOf('image/heic'), photo],
    ['picture', 'picture'],
    '无法读取第2张图片，请换一张',
  ],
  ['no other files', [fileOf('application/pdf'), photo], ['picture'], '只能发送图片和视频'],
])('sends %s', async (_, files, kinds, told) => {
  vi.mocked(pickFiles).mockResolvedValue(files)
  expect((await pick()).map(({ kind }) => kind)).toEqual(kinds)
  expect(toasts.current()?.text).toBe(told)
})

test('a photo doesn’t tell where it was taken', async () => {
  const jpeg = Uint8Array.from('\xff\xd8\xff\xe1\0\x12GPSLatitude="39"\xff\xda', (letter) =>
    letter.charCodeAt(0),
  )
  vi.mocked(pickFiles).mockResolvedValue([new File([jpeg], 'a.jpg', { type: 'image/jpeg' })])
  const [sent] = await pick()
  expect(sent!.file).toMatchObject({ name: 'a.jpg', type: 'image/jpeg', size: jpeg.length })
  expect(await sent!.file.text()).toContain('GPSLatitude="  "')
})
