import { openVideo } from './openVideo'

/** Which frame is chosen when the strip of frames has been scrolled so far. */
export function coverFrameIndexForOffset(offset: number, tileWidth: number, frameCount: number): number {
  if (offset <= 0) return 0
  return Math.min(Math.trunc(offset / tileWidth) + 1, frameCount - 1)
}

/** The seconds at which a video of this length shows what may become its cover. */
export function coverFrameTimes(duration: number): number[] {
  const seconds = Math.trunc(duration)
  const isShort = seconds < 11
  const count = isShort ? Math.max(1, Math.trunc(seconds / 2)) : 10
  const apart = isShort ? 2 : Math.trunc(seconds / 10)
  return Array.from({ length: count }, (_, index) => index * apart)
}

/** Takes those frames one after the other, as large as the video is. Fails where the browser can't read it. */
export async function* takeCoverFrames(file: File, signal: AbortSignal): AsyncGenerator<Blob> {
  const video = await openVideo(file, signal)
  try {
    for (const time of coverFrameTimes(video.duration)) yield await video.frameAt(time)
  } finally {
    video.close()
  }
}
