import { apiGet, type LostTry, SureSender } from '../../api'
import { log } from '../../platform/log'
import { keepScreenOn } from '../../platform/wakeLock'
import { BaseModel } from '../../ui/BaseModel'
import { showToast } from '../../ui/overlays/toast'
import type { VideoPost } from './saveVideoPost'
import { updateArrived } from './updateArrived'
import { uploadVideo } from './uploadVideo'

/** A video that the user wants to publish, and its way to the video host. */
export class ChosenVideo extends BaseModel {
  /** Under which it can be published. None before it's uploaded. */
  id?: string
  /** How much of it is through, in percent. */
  progress = 0
  hasFailed = false
  readonly sender: SureSender<VideoPost>
  /** For the player on the phone. */
  readonly address: string
  /** Of what it shows without a cover. */
  readonly pictureAddress: string

  constructor(
    readonly file: File,
    readonly seconds: number,
    picture: Blob,
    /** The path of an uploaded picture. */
    public cover?: string,
    /** It was published before, and nobody knows whether that has worked. So it needs no upload. */
    lost?: LostTry<VideoPost>,
  ) {
    super()
    this.sender = new SureSender(updateArrived, { lost })
    this.id = lost?.sent.uuid
    this.address = this.addressOf(file)
    this.pictureAddress = this.addressOf(picture)
  }

  private addressOf(content: Blob): string {
    const address = URL.createObjectURL(content)
    this.own(() => URL.revokeObjectURL(address))
    return address
  }

  readonly upload = async () => {
    const letScreenGoDark = this.own(keepScreenOn())
    this.hasFailed = false
    this.setProgress(0)
    try {
      const id = await fetchVideoUuid(this.signal)
      await uploadVideo(this.file, id, (percent) => this.setProgress(percent), this.signal)
      this.id = id
    } catch (error) {
      if (this.disposed) return
      log('video not uploaded', error)
      this.hasFailed = true
      showToast('视频上传失败，请重试')
    } finally {
      letScreenGoDark()
    }
    this.notify()
  }

  private setProgress(percent: number) {
    this.progress = percent
    this.notify()
  }

  setCover(path: string) {
    this.cover = path
    this.notify()
  }
}

/** Names the next video for the video host. Where the back end gives no name, one of our own does as well. */
async function fetchVideoUuid(signal: AbortSignal): Promise<string> {
  const { ok, data } = await apiGet('social/video/getuuid', undefined, { signal, isQuiet: true })
  return ok && typeof data === 'string' && data ? data : crypto.randomUUID()
}
