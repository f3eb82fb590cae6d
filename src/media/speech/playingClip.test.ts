/*
 * Sends four taps through the shared store: the second on /b.mp3 clears the mark, the third sets
 * it again.
 */
import { expect, test } from 'vitest'
import { playingClip } from './playingClip'

test('one clip at most is playing, and everyone who shows clips hears of it', () => {
  const seen: (string | undefined)[] = []
  playingClip.subscribe(() => seen.push(playingClip.current()))
  for (const clip of ['/a.mp3', '/b.mp3', '/b.mp3', '/b.mp3']) playingClip.toggle(clip)
  expect(seen).toEqual(['/a.mp3', '/b.mp3', undefined, '/b.mp3'])
})
