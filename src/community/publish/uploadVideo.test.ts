/*
 * Runs `uploadVideo` against a request that moves only when a test says so. One test refuses the
 * permission, the other turns the clock to tell a slow upload from one that stands still.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { beginUserSession } from '../../session/session'
import { uploadVideo } from './uploadVideo'

const backEnd = serveRequests()

const requests: SlowRequest[] = []

/** Gets no further than it's told. */
class SlowRequest {
  readonly upload = { onprogress: (_: { loaded: number; total: number }) => {} }
  onabort = () => {}
  open() {}
  send() {
    requests.push(this)
  }
  abort() {
    this.onabort()
  }
}

beforeEach(async () => {
  requests.length = 0
  vi.stubGlobal('XMLHttpRequest', SlowRequest)
  await beginUserSession(await backEnd.token())
})

test('nothing goes up without leave', async () => {
  await backEnd.fail({ kind: 'answer', path: 'appcommon/getqiniuToken', code: 1 })
  const upload = uploadVideo(new File([], 'film.mp4'), 'a', () => {}, new AbortController().signal)
  await expect(upload).rejects.toThrow()
  expect(requests).toHaveLength(0)
})

test('an upload may take as long as it needs, but not stand still', async () => {
  // Only the interval is faked, so promises and other timers go on.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  const progress: number[] = []
  const { signal } = new AbortController()
  const upload = uploadVideo(new File([], 'film.mp4'), 'a', (percent) => progress.push(percent), signal)
  // Set up before the clock moves, so that the rejection is already expected when it comes.
  const failed = expect(upload).rejects.toThrow('stood still')
  await vi.waitFor(() => expect(requests).toHaveLength(1))
  // That's 357 seconds in all, but each progress sets the count back to 0. 2 of 300 is 0.67
  // percent, rounded down to 0; 299 of 300 gives 99.
  for (const loaded of [1, 2, 299]) {
    vi.advanceTimersByTime(119_000)
    requests[0]?.upload.onprogress({ loaded, total: 300 })
  }
  expect(progress).toEqual([0, 0, 99])
  // The count has to exceed 120, which happens in the 121st second.
  vi.advanceTimersByTime(122_000)
  await failed
  vi.useRealTimers()
})
