import { expect, test, vi } from 'vitest'
import '../../platform/testCaches'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { toasts } from '../../ui/overlays/toast'
import { TutorialVideosModel } from './TutorialVideosModel'

const standIn = serveRequests()
const LIST = 'partner/prescribe-health/plan-video-list'

async function openTutorials() {
  const model = new TutorialVideosModel(testPage())
  await model.load()
  return { model, video: model.videos[0]! }
}

test('a video is downloaded once, however often it is tapped, and plays from then on', async () => {
  await beginUserSession(await standIn.token())
  const { model, video } = await openTutorials()
  model.play(video)
  expect(toasts.current()?.text).toBe('视频未下载')

  const seen = new Set<string | undefined>()
  model.subscribe(() => seen.add(video.progress))
  const download = model.download(video)
  model.download(video)
  expect(toasts.current()?.text).toBe('视频下载中,请勿重复下载')
  await download
  expect([...seen]).toEqual(['0.0%', '100.0%', undefined])
  const downloads = vi.mocked(fetch).mock.calls.filter(([address]) => String(address).endsWith('.mp4'))
  expect(downloads).toHaveLength(1)

  model.play(video)
  expect(model.playing?.video).toBe(video)
})

test('who leaves during a download finds it going on, and then the video', async () => {
  await beginUserSession(await standIn.token())
  const { model, video } = await openTutorials()
  const download = model.download(video)
  model.dispose()
  const { model: again, video: same } = await openTutorials()
  expect(same.progress).toMatch('%')
  await download
  await vi.waitFor(() => expect(same.file?.size).toBe(video.videoSize))
  again.play(same)
  expect(again.playing?.video).toBe(same)
})

test('a video whose download failed can be downloaded again', async () => {
  await beginUserSession(await standIn.token())
  const { model, video } = await openTutorials()
  vi.mocked(fetch).mockRejectedValueOnce(new TypeError('no network'))
  await model.download(video)
  expect(toasts.current()?.text).toBe('视频下载失败，请重试')
  expect(video).toMatchObject({ progress: undefined, file: undefined })
  await model.download(video)
  expect(video.file?.size).toBe(video.videoSize)
})

test('a video is downloaded anew when the back end has another one', async () => {
  await beginUserSession(await standIn.token())
  const { model, video } = await openTutorials()
  await model.download(video)
  const { model: again } = await openTutorials()
  expect(again.videos.map(({ file }) => !!file)).toEqual([true, false, false])
  const data = [{ ...video, videoSize: 7 }]
  await standIn.fail({ kind: 'answer', path: LIST, code: 1, data, times: 1 })
  expect((await openTutorials()).video.file).toBeUndefined()
})
