/*
 * Drives `ClipPlayer` through `TestAudio`, which calls the same handlers as a real audio element.
 * A test acts either on `clips`, as the app does, or straight on the player, as the phone does,
 * and then compares the state of `clips`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { ClipPlayer } from './ClipPlayer'
import { TestAudio } from './testAudio'

let clips: ClipPlayer

beforeEach(() => {
  // It's static and would outlast the test that set it.
  TestAudio.refusal = undefined
  clips = new ClipPlayer()
})

test('one clip at most is playing, and everyone who shows clips hears of it', () => {
  const seen: (string | undefined)[] = []
  clips.subscribe(() => seen.push(clips.state === 'playing' ? clips.clip : undefined))
  for (const clip of ['/a.mp3', '/b.mp3']) clips.play(clip)
  clips.pause()
  clips.play('/b.mp3')
  // One entry per change: the player's own event finds the state already set and tells nobody
  // again.
  expect(seen).toEqual(['/a.mp3', '/b.mp3', undefined, '/b.mp3'])
})

test('a clip goes on where it was paused, another begins anew', () => {
  clips.play('/a.mp3', { loop: true })
  const { player } = TestAudio
  Object.assign(player, { currentTime: 7.9, duration: 24.02 }).ontimeupdate()
  expect(clips).toMatchObject({ position: 7, length: 24 })
  clips.pause()
  // A mark that survives only if `play` doesn't set the source again.
  player.src = 'still the same'
  clips.play('/a.mp3')
  expect(player.src).toBe('still the same')
  expect(clips.position).toBe(7)
  clips.play('/b.mp3')
  expect(player.src).toBe('/b.mp3')
  expect(clips).toMatchObject({ position: 0, length: 0 })
})

test('what the phone pauses, for a call or by its own buttons, counts as paused until it goes on', () => {
  clips.play('/a.mp3')
  TestAudio.player.pause()
  expect(clips.state).toBe('paused')
  TestAudio.player.play()
  expect(clips.state).toBe('playing')
})

test.each([
  ['no sound before a tap', 'NotAllowedError', 'failed'],
  ['no such file', 'NotSupportedError', 'failed'],
  ['a pause that came first', 'AbortError', 'playing'],
])('%s: the clip counts as %3$s, and the next tap tries again', async (_, error, state) => {
  TestAudio.refusal = new DOMException('', error)
  clips.play('/a.mp3')
  // `play` says `playing` at once; the refusal arrives later, as a rejected promise.
  await vi.waitFor(() => expect(clips.state).toBe(state))
  TestAudio.refusal = undefined
  // After a failure the same clip must get its source anew, which replaces this one.
  if (state === 'failed') TestAudio.player.src = 'broken'
  clips.play('/a.mp3')
  expect(clips.state).toBe('playing')
  expect(TestAudio.player.src).toBe('/a.mp3')
})
