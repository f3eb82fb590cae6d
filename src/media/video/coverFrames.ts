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
export async function* takeCoverFrames(source: File | string, signal: AbortSignal): AsyncGenerator<Blob> {
  const video = document.createElement('video')
  const happened = (event: string) =>
    new Promise((resolve, reject) => {
      signal.throwIfAborted()
      video.addEventListener(event, resolve, { once: true })
      video.addEventListener('error', () => reject(video.error), { once: true })
      signal.addEventListener('abort', () => reject(signal.reason), { once: true })
    })
  const seek = (time: number) => {
    video.currentTime = time
    return happened('seeked')
  }
  video.muted = true
  video.preload = 'auto'
  // Another host has to allow that its videos are read.
  video.crossOrigin = 'anonymous'
  const address = typeof source === 'string' ? source : URL.createObjectURL(source)
  video.src = address
  try {
    await happened('loadedmetadata')
    // What a browser has recorded tells its length only at its end.
    if (video.duration === Number.POSITIVE_INFINITY) await seek(Number.MAX_SAFE_INTEGER)
    const canvas = new OffscreenCanvas(video.videoWidth, video.videoHeight)
    for (const time of coverFrameTimes(video.duration)) {
      await seek(time)
      canvas.getContext('2d')!.drawImage(video, 0, 0)
      yield await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.25 })
    }
  } finally {
    video.removeAttribute('src')
    video.load()
    if (address !== source) URL.revokeObjectURL(address)
  }
}
