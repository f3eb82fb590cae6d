import { apiGet, asObject } from '../../api'
import { PageModel } from '../../navigation/Page'
import { UserError } from '../../platform/UserError'
import { sharePicture } from '../../ui/share'

/** Idle once it has the QR code. */
export class OfficialAccountModel extends PageModel {
  qrCodeUrl = ''

  override start() {
    this.load()
  }

  readonly load = () =>
    this.busyWhile(async () => {
      const result = await apiGet('appcommon/share/wechat/qr-code', undefined, { signal: this.signal })
      const url = String(asObject(result.data)?.url ?? '').trim()
      if (!url || url === 'null') {
        result.orThrow()
        throw new UserError()
      }
      this.qrCodeUrl = url
    })

  readonly pictureFailed = () => this.setError(new UserError())

  readonly share = () => this.once(() => sharePicture(this.qrCodeUrl))
}
