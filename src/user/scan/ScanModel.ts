import { PageModel } from '../../navigation/Page'
import { type Camera, type CameraProblem, cameraProblem, openCamera } from '../../platform/camera'
import { pickImage } from '../../platform/files/pickFiles'
import { log } from '../../platform/log'
import { isPermissionGranted, onPermissionChange } from '../../platform/permissions'
import { onVisibilityChange } from '../../platform/visibility'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import type { Overlay } from '../../ui/overlays/overlay'
import { requestPermissionOrTell } from '../../ui/overlays/requestPermissionOrTell'
import { showToast } from '../../ui/overlays/toast'
import { readFrame, readPhoto } from './readCode'

/** Closes with the text of a QR code, or with "" when the chosen photo has none. */
export class ScanModel extends PageModel<undefined, string> {
  camera?: Camera
  isLit = false
  /** Why there's no camera. */
  problem?: CameraProblem
  private isOpening = false
  private isChoosing = false
  private refusal?: Overlay

  override start() {
    this.own(onVisibilityChange(this.followUser))
    this.own(() => this.releaseCamera())
    onPermissionChange('camera', this.followUser, this.signal)
    this.followUser()
  }

  override covered() {
    this.followUser()
  }

  override uncovered() {
    this.followUser()
  }

  private get isSeen(): boolean {
    return this.page.isCurrent && !document.hidden
  }

  /** Holds the camera as long as the user looks at the page. */
  private readonly followUser = async () => {
    if (!this.isSeen) return this.releaseCamera()
    if (this.camera || this.isOpening) return
    this.isOpening = true
    try {
      // Who has refused isn't asked again and again.
      if (this.problem === 'refused' && !(await isPermissionGranted('camera'))) return
      const camera = await openCamera(() => {
        this.releaseCamera()
        // Whatever took it may take it again at once.
        this.after(1000, this.followUser)
      })
      if (!this.isSeen) return camera.release()
      this.camera = camera
      this.problem = undefined
      this.refusal?.close()
    } catch (error) {
      log('no camera', error)
      this.problem = cameraProblem(error)
      if (this.problem === 'refused') this.tellRefusal()
    } finally {
      this.isOpening = false
      this.notify()
    }
  }

  private releaseCamera() {
    this.camera?.release()
    this.camera = undefined
    this.isLit = false
    this.notify()
  }

  private tellRefusal() {
    if (this.refusal || !this.page.isCurrent) return
    this.refusal = showAppDialog({
      title: '提示',
      message: '相机权限不可用，请去设置里检查相机权限是否开启',
      buttonMode: 2,
      cancelText: '退出',
      confirmText: '去设置',
      barrierDismissible: false,
      onConfirm: async () => {
        if (await requestPermissionOrTell('camera')) this.followUser()
      },
    })
  }

  async switchLight() {
    const on = !this.isLit
    try {
      await this.camera?.switchLight?.(on)
      this.isLit = on
      this.notify()
    } catch (error) {
      log('the light stays as it is', error)
    }
  }

  /** Looks for a code in what the camera shows. */
  look(video: HTMLVideoElement) {
    const text = this.isChoosing ? '' : readFrame(video)
    if (text) this.close(text)
  }

  choosePhoto() {
    return this.once(async () => {
      this.isChoosing = true
      try {
        const photo = await pickImage('gallery')
        if (!photo || this.disposed) return
        const text = await whileLoading(readPhoto(photo))
        if (!text) showToast('图片中没有找到二维码')
        this.close(text)
      } finally {
        this.isChoosing = false
      }
    })
  }
}
