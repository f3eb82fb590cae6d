/*
 * Checks that a plain fetch of an exercise video is refused with 403, while `downloadObject` gets
 * it in its listed size.
 */
import { expect, test } from 'vitest'
import { downloadObject } from '../../../src/api/objectStore'
import { exerciseVideos } from '../../health/planVideos'
import { serveRequests } from '../../testing'

serveRequests()

test('videos of plans are only for those who sign their requests', async () => {
  const { url, size } = exerciseVideos[0]!
  expect((await fetch(new URL(url, location.href))).status).toBe(403)
  expect((await (await downloadObject(url)).blob()).size).toBe(size)
})
