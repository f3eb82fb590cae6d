import { uploadedPath, uploadImage } from '../../api/upload'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { pickImage } from '../../platform/files/pickFiles'
import { GivenUp } from '../../platform/GivenUp'
import { log } from '../../platform/log'
import { askUser } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showFailure, showToast } from '../../ui/overlays/toast'
import { CoverCropPage, ImageEditorPage } from '../pages'
import { coverFrameIndexForOffset, takeCoverFrames } from './coverFrames'
import { cutTransparentEdges } from './cutPicture'

interface CoverFrame {
  readonly picture: Blob
  readonly address: string
}

export class CoverEditorModel extends PageModel<{ video: File }, string> {
  /** In the order of time. They come one by one. */
  frames: readonly CoverFrame[] = []
  chosenFrame = 0
  /** Why there are no frames, or no more of them. */
  failure?: string
  private makesCover = false

  override async start() {
    try {
      for await (const picture of takeCoverFrames(this.args.video, this.signal)) this.addFrame(picture)
    } catch (error) {
      if (this.disposed) return
      log('no cover frames', error)
      this.failure = '视频信息获取失败'
      this.notify()
      showToast(this.failure)
    }
  }

  private addFrame(picture: Blob) {
    const address = URL.createObjectURL(picture)
    this.own(() => URL.revokeObjectURL(address))
    this.frames = [...this.frames, { picture, address }]
    this.notify()
  }

  scrollFrames(offset: number, tileWidth: number) {
    const index = coverFrameIndexForOffset(offset, tileWidth, this.frames.length)
    if (index === this.chosenFrame) return
    this.chosenFrame = index
    this.notify()
  }

  /** What is drawn on a cover comes back to this page. */
  override get isBegun(): boolean {
    return this.makesCover
  }

  takeFrame() {
    return this.makeCover(async () => this.frames[this.chosenFrame]?.picture)
  }

  takeFromAlbum() {
    return this.makeCover(() => pickImage('gallery'))
  }

  /** Whoever leaves one of the steps is back here. */
  private makeCover(choose: () => Promise<Blob | undefined>) {
    return this.once(async () => {
      this.makesCover = true
      try {
        const picture = await choose()
        const cropped = picture && (await openPage(CoverCropPage, { picture }))
        const edited = cropped && (await openPage(ImageEditorPage, { image: cropped }))
        if (edited) await this.upload(edited)
      } finally {
        this.makesCover = false
      }
    })
  }

  private async upload(edited: File): Promise<void> {
    try {
      // On a slow network it may well take longer than a minute.
      this.close(await whileLoading(uploadCover(edited), { autoClose: false }))
    } catch (error) {
      // Who no longer waits hasn't given up what they have drawn.
      if (!(error instanceof GivenUp)) showFailure(error)
      if (this.disposed) return
      const again = await askUser({
        title: '提示',
        message: '封面还未上传，是否重试？',
        confirmText: '重试',
        barrierDismissible: false,
        allowBack: false,
      })
      if (again) return this.upload(edited)
    }
  }
}

/** The editor's picture is as large as its page: what's empty of it is cut off. */
async function uploadCover(edited: File): Promise<string> {
  const png = await cutTransparentEdges(edited)
  const name = edited.name.slice(0, edited.name.lastIndexOf('.'))
  return uploadedPath(await uploadImage(new File([png], name), 'png'))
}
