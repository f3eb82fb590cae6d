/** A video that is read without being shown. Whoever has opened it closes it. */
interface OpenVideo {
  /** In seconds. */
  readonly duration: number
  /** What it shows at this second, as large as it is. */
  frameAt(time: number): Promise<Blob>
  close(): void
}

/** This and taking frames fail where the browser can't read the file, and once the signal has come. */
export async function openVideo(file: File, signal: AbortSignal): Promise<OpenVideo> {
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
  video.src = URL.createObjectURL(file)
  const close = () => {
    URL.revokeObjectURL(video.src)
    video.removeAttribute('src')
    video.load()
  }

  try {
    await happened('loadedmetadata')
    // What a browser has recorded tells its length only at its end.
    if (video.duration === Number.POSITIVE_INFINITY) await seek(Number.MAX_SAFE_INTEGER)
    const canvas = new OffscreenCanvas(video.videoWidth, video.videoHeight)
    const frameAt = async (time: number) => {
      await seek(time)
      canvas.getContext('2d')!.drawImage(video, 0, 0)
      return canvas.convertToBlob({ type: 'image/jpeg', quality: 0.25 })
    }
    return { duration: video.duration, frameAt, close }
  } catch (error) {
    close()
    throw error
  }
}
