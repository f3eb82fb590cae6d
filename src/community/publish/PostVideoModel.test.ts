import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { localTime } from '../../platform/dates'
import { pickFiles } from '../../platform/files/pickFiles'
import { beginUserSession } from '../../session/session'
import { askUser } from '../../ui/overlays/appDialog'
import { toasts } from '../../ui/overlays/toast'
import type { PostVideoArgs } from '../pages'
import { PostVideoModel } from './PostVideoModel'
import { uploadVideo } from './uploadVideo'

let seconds: number
vi.mock('../../media/video', () => ({
  openVideo: async () => ({ duration: seconds, frameAt: async () => new Blob(), close() {} }),
}))
vi.mock('../../platform/files/pickFiles')
vi.mock('../../platform/askBeforeUnload')
vi.mock('../../platform/wakeLock', () => ({ keepScreenOn: () => () => {} }))
vi.mock('../../platform/hideKeyboard')
vi.mock('../../ui/pickers/chooseFromSheet', () => ({ chooseFromSheet: async () => '从相册选择' }))
vi.mock('../../ui/overlays/appDialog', () => ({
  askUser: vi.fn(),
  showAppDialog: () => ({ close() {}, closed: Promise.resolve() }),
}))
vi.mock('./uploadVideo')

vi.stubGlobal('document', new EventTarget())
vi.stubGlobal('navigator', { onLine: true })

const backEnd = serveRequests()
const saved = async () => (await backEnd.requests('social/video/videosave')).map(({ data }) => data)

beforeEach(async () => {
  seconds = 10.6
  vi.mocked(uploadVideo).mockReset().mockResolvedValue()
  vi.mocked(pickFiles).mockResolvedValue([new File(['film'], 'film.mp4')])
  vi.mocked(askUser).mockReset().mockResolvedValue(false)
  await beginUserSession(await backEnd.token())
})

const texts = { title: '晨练', introduction: '跟我一起呼吸' }

function open(args?: PostVideoArgs) {
  const close = vi.fn()
  return { model: new PostVideoModel(testPage(args, close)), close }
}

/** Chooses a video and waits until it's uploaded under its id. */
async function upload(model: PostVideoModel, id: string) {
  await backEnd.fail({ path: 'social/video/getuuid', kind: 'answer', code: 1, data: id, times: 1 })
  await model.chooseVideo()
  await vi.waitFor(() => expect(model.video?.id).toBe(id))
}

const community = {
  uuid: 'a',
  url: 'http://localhost/oss/films/qzvn_a',
  state: 6,
  introtext: '跟我一起呼吸',
  title: '晨练',
  is_original: 1,
  topic_id: 0,
  catid: '',
  audio_time: 10,
  scope_type: 2,
}

test.each<[PostVideoArgs | undefined, object]>([
  [undefined, community],
  [
    { tribeId: 0, topic: { id: 4 } },
    { ...community, topic_id: 4 },
  ],
  [
    { tribeId: 301, scopeType: 3 },
    { ...community, scope_type: 3, tribe_id: 301 },
  ],
])('opened with %j, it publishes %j', async (args, body) => {
  const { model } = open(args)
  model.set(texts)
  await upload(model, 'a')
  await model.publish()
  expect(await saved()).toEqual([body])
})

test('a cover, a tag and a source go along, even if the work is said to be original again', async () => {
  const { model } = open()
  model.set(texts)
  await upload(model, 'a')
  model.video?.setCover('images/cover.png')
  model.details.toggleTag(8)
  model.details.set({ isOriginal: 0, sourceText: '健康报' })
  model.details.set({ isOriginal: 1 })
  await model.publish()
  expect(await saved()).toEqual([{ ...community, img: 'images/cover.png', catid: '8', metadata: '健康报' }])
})

test.each([
  [{ title: ' ', introduction: '' }, 0, '标题不可为空'],
  [{ title: '晨练', introduction: ' ' }, 0, '请填写简介'],
  [texts, 0, '请填写转载链接地址(url)或来源'],
  [texts, 1, '未找到视频，请上传视频'],
])('with %j, original %i, it says "%s"', async (typed, isOriginal, refusal) => {
  const { model } = open()
  model.set(typed)
  model.details.set({ isOriginal })
  await model.publish()
  expect(toasts.current()?.text).toBe(refusal)
  expect(await saved()).toEqual([])
})

test('a video must be longer than a second', async () => {
  const { model } = open()
  seconds = 1
  await model.chooseVideo()
  expect(toasts.current()?.text).toBe('视频时长应大于1秒')
  expect(model.video).toBeUndefined()
  seconds = 1.5
  await upload(model, 'a')
})

test('who gives up a second video publishes the first as it was', async () => {
  const { model } = open()
  model.set(texts)
  await upload(model, 'a')
  model.video?.setCover('images/first.png')

  vi.mocked(uploadVideo).mockRejectedValue(new Error('broken off'))
  await model.chooseVideo()
  await vi.waitFor(() => expect(model.video?.hasFailed).toBe(true))
  model.video?.setCover('images/second.png')
  await model.publish()
  expect(await saved()).toEqual([])

  model.giveUpVideo()
  await model.publish()
  expect(await saved()).toEqual([{ ...community, img: 'images/first.png' }])
})

test.each([
  ['it has arrived, even under other words', { url: community.url, title: '早起' }, 1],
  ['only another one has the same words', { url: 'b', title: '晨练', fulltext: '跟我一起呼吸' }, 2],
])('a video whose first try broke off: %s', async (_, found, sent) => {
  const { model } = open()
  model.set(texts)
  await upload(model, 'a')
  await backEnd.fail({ kind: 'status', path: 'social/video/videosave', times: 1 })
  await model.publish()
  const data = [{ id: 7, created: localTime(new Date()), ...found }]
  await backEnd.fail({ kind: 'answer', path: 'social/content/getcontentlist', code: 1, data })
  await model.publish()
  expect(await saved()).toHaveLength(sent)
})

test('a video published when the phone closed the app is chosen again, and stands there once', async () => {
  const { model } = open()
  model.start()
  model.set(texts)
  await upload(model, 'a')
  model.video?.setCover('images/cover.png')
  await backEnd.fail({ kind: 'status', path: 'social/video/videosave', times: 1 })
  await model.publish()
  Object.assign(document, { hidden: true })
  document.dispatchEvent(new Event('visibilitychange'))

  const next = open().model
  next.start()
  await vi.waitFor(() => expect(next.title).toBe('晨练'))
  await next.chooseVideo()
  next.set({ title: '晨练第二天' })
  const data = [{ id: 7, url: community.url }]
  await backEnd.fail({ kind: 'answer', path: 'social/content/getcontentlist', code: 1, data })
  await next.publish()
  expect(uploadVideo).toHaveBeenCalledOnce()
  expect(await saved()).toHaveLength(1)
  const [change] = await backEnd.requests('social/content/contentupdate')
  expect(change?.data).toMatchObject({ id: '7', title: '晨练第二天', img: 'images/cover.png' })
})

test('leaving asks first as soon as there is a text or a video, and ends an upload', async () => {
  const { model, close } = open()
  let signal: AbortSignal | undefined
  vi.mocked(uploadVideo).mockImplementation((_file, _id, _onProgress, given) => {
    signal = given
    return new Promise(() => {})
  })
  await model.chooseVideo()
  await vi.waitFor(() => expect(signal).toBeDefined())
  await model.leave()
  expect(askUser).toHaveBeenCalledWith({ message: '是否退出', confirmText: '退出' })
  expect(close).not.toHaveBeenCalled()
  expect(signal?.aborted).toBe(false)

  model.giveUpVideo()
  expect(signal?.aborted).toBe(true)
  model.set({ title: ' ' })
  model.back()
  expect(askUser).toHaveBeenLastCalledWith({ message: '是否退出?' })
  model.set({ title: '' })
  model.back()
  expect(close).toHaveBeenCalledOnce()
})
