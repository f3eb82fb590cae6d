import { storeForm } from '../../api/upload'
import { config } from '../../platform/config'

/** How many seconds an upload may stand still. The phone can have taken over some megabytes that are still to be sent. */
const PATIENCE = 120

/**
 * Puts a video where the video host finds it under this id, however long that takes. `onProgress` is told how much is
 * through, in percent. Fails where it breaks off, and once the signal has come.
 */
export async function uploadVideo(
  file: File,
  id: string,
  onProgress: (percent: number) => void,
  signal: AbortSignal,
): Promise<void> {
  const form = await storeForm(file, id, config.videoUploadName, signal)
  // Unlike `fetch` it tells how far it has got.
  const request = new XMLHttpRequest()
  // Seconds during which the phone sleeps don't count.
  let still = 0
  const watch = setInterval(() => ++still > PATIENCE && request.abort(), 1000)
  const stop = () => request.abort()
  signal.addEventListener('abort', stop)
  try {
    await new Promise<void>((resolve, reject) => {
      request.upload.onprogress = ({ loaded, total }) => {
        still = 0
        onProgress(Math.floor((100 * loaded) / total))
      }
      request.onload = () =>
        request.status < 300 ? resolve() : reject(new Error(`not taken: status ${request.status}`))
      request.onerror = () => reject(new Error('broken off'))
      request.onabort = () => reject(signal.reason ?? new Error('stood still'))
      request.open('POST', new URL(config.videoUploadUrl, location.href))
      request.send(form)
    })
  } finally {
    clearInterval(watch)
    signal.removeEventListener('abort', stop)
  }
}
