/*
 * Holds what the crop page shows and cuts the picture on confirmation. Moves and zooms are passed
 * on to the page at once, while the area is only stored until it's needed. The page closes with
 * the cut picture, or with nothing after a failure.
 */
import { PageModel } from '../../navigation/Page'
import { log } from '../../platform/log'
import { showToast } from '../../ui/overlays/toast'
import { type Area, cutPicture } from './cutPicture'

export class CoverCropModel extends PageModel<{ picture: Blob }, Blob> {
  readonly address = URL.createObjectURL(this.args.picture)
  /** How far the picture has been moved behind the frame. */
  crop = { x: 0, y: 0 }
  zoom = 1
  private area?: Area

  override start() {
    this.own(() => URL.revokeObjectURL(this.address))
  }

  move(crop: { x: number; y: number }) {
    this.crop = crop
    this.notify()
  }

  setZoom(zoom: number) {
    this.zoom = zoom
    this.notify()
  }

  /** What lies in the frame, in the picture's own pixels. */
  setArea(area: Area) {
    this.area = area
  }

  confirm() {
    return this.once(async () => {
      // Until the cropper has reported an area there is nothing to cut, and the page stays open.
      if (!this.area) return
      try {
        this.close(await cutPicture(this.args.picture, this.area, 'image/jpeg'))
      } catch (error) {
        this.fail(error)
      }
    })
  }

  fail(error: unknown) {
    log('picture not cropped', error)
    showToast('无法读取这张图片，请换一张')
    this.close()
  }
}
