import { uploadedPath, uploadImage } from '../../api/upload'
import { openPage } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { pickImage } from '../../platform/files/pickFiles'
import { log } from '../../platform/log'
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

  takeFrame() {
    return this.once(async () => this.makeCover(this.frames[this.chosenFrame]?.picture))
  }

  takeFromAlbum() {
    return this.once(async () => this.makeCover(await pickImage('gallery')))
  }

  /** Whoever leaves one of the steps is back here. */
  private async makeCover(picture?: Blob) {
    const cropped = picture && (await openPage(CoverCropPage, { picture }))
    const edited = cropped && (await openPage(ImageEditorPage, { image: cropped }))
    if (!edited) return
    try {
      // On a slow network it may well take longer than a minute.
      this.close(await whileLoading(uploadCover(edited), { autoClose: false }))
    } catch (error) {
      showFailure(error)
    }
  }
}

/** The editor's picture is as large as its page: what's empty of it is cut off. */
async function uploadCover(edited: File): Promise<string> {
  const png = await cutTransparentEdges(edited)
  const name = edited.name.slice(0, edited.name.lastIndexOf('.'))
  return uploadedPath(await uploadImage(new File([png], name), 'png'))
}
