import { popToFirstRoute } from '../../navigation/navigator'
import { askUser } from '../../ui/overlays/appDialog'

let open = false

/** Wi-Fi is set up over Bluetooth; the home page leads to the trainer's connection. */
export async function showTrainerNeeded() {
  if (open) return
  open = true
  const agreed = await askUser({ message: '配网时需要先开启蓝牙并与Ombrix连接', confirmText: '去连接' })
  open = false
  if (agreed) popToFirstRoute()
}
