/*
 * Pins the edges of choosing cover frames: 10.9 s counts as 10 and gives five frames 2 s apart,
 * 11.5 s counts as 11 and gives ten, 1 s apart.
 */
import { expect, test } from 'vitest'
import { coverFrameIndexForOffset, coverFrameTimes } from './coverFrames'

test.each([
  [1.5, [0]],
  [7, [0, 2, 4]],
  [10.9, [0, 2, 4, 6, 8]],
  [11.5, [0, 1, 2, 3, 4, 5, 6, 7, 8, 9]],
  [25, [0, 2, 4, 6, 8, 10, 12, 14, 16, 18]],
  [100, [0, 10, 20, 30, 40, 50, 60, 70, 80, 90]],
])('a video of %d s gives frames at %j', (duration, times) => {
  expect(coverFrameTimes(duration)).toEqual(times)
})

// With tiles of 75, offset 74 gives 0 + 1 and 75 gives 1 + 1, up to the last frame.
test.each([
  [-5, 10, 0],
  [0, 10, 0],
  [0.5, 10, 1],
  [74, 10, 1],
  [75, 10, 2],
  [5000, 10, 9],
  [5000, 3, 2],
  [0.5, 1, 0],
])('scrolled by %d, with %i frames 75 wide, the strip chooses frame %i', (offset, count, index) => {
  expect(coverFrameIndexForOffset(offset, 75, count)).toBe(index)
})
