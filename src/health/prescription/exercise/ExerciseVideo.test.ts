import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { fetchPlanVideos, fetchVideo, findVideo } from '../planVideos'
import { ExerciseVideo } from './ExerciseVideo'

vi.mock('../planVideos', () => ({
  fetchPlanVideos: vi.fn(async () => [{ url: 'walk.mp4', videoSize: 10 }]),
  findVideo: vi.fn(),
  fetchVideo: vi.fn(),
}))

const film = new Blob(['0123456789'])
let video: ExerciseVideo

beforeEach(() => {
  vi.mocked(findVideo).mockReset()
  vi.mocked(fetchVideo).mockReset()
  vi.spyOn(URL, 'createObjectURL').mockReturnValue('blob:film')
  video = new ExerciseVideo('walk.mp4', () => {})
})

afterEach(() => video.dispose())

test('a video that the phone has whole is played without a network', async () => {
  vi.mocked(findVideo).mockResolvedValue(film)
  await video.load()
  expect(findVideo).toHaveBeenCalledWith('walk.mp4', 10)
  expect(fetchVideo).not.toHaveBeenCalled()
  expect(video).toMatchObject({ state: 'ready', source: 'blob:film', needsNetwork: false })
})

test('a back end that tells no sizes holds up no download', async () => {
  vi.mocked(fetchPlanVideos).mockReturnValueOnce(new Promise(() => {}))
  vi.mocked(fetchVideo).mockResolvedValue(film)
  video = new ExerciseVideo('walk.mp4', () => {})
  await video.load()
  expect(video.source).toBe('blob:film')
})

test('a download that breaks off is told, and can be tried again', async () => {
  vi.mocked(fetchVideo).mockImplementationOnce(async (_address, _size, onPercent) => {
    onPercent(40.4)
    expect(video.percent).toBe(40)
    throw new TypeError('network error')
  })
  await video.load()
  expect(video.state).toBe('failed')

  vi.mocked(fetchVideo).mockResolvedValueOnce(film)
  await video.download()
  expect(video).toMatchObject({ state: 'ready', source: 'blob:film' })
})

test('a video that the app may not read is played from its address', async () => {
  vi.mocked(fetchVideo).mockRejectedValue(new TypeError('Failed to fetch'))
  await video.load()
  expect(video).toMatchObject({ state: 'ready', source: 'walk.mp4', needsNetwork: true })
})
