import { showModalDialog } from '../../ui/overlays/overlay'
import { showToast } from '../../ui/overlays/toast'
import type { Firmware } from '../pages'
import { FirmwareProgressPanel } from './FirmwareProgressPanel'
import { FirmwareUpdate } from './FirmwareUpdate'

let running: FirmwareUpdate | undefined

/** Updates the connected trainer. The app is covered until the trainer has everything. */
export function startFirmwareUpdate(firmware: Firmware) {
  if (running) return showToast('设备升级中，请耐心等待')
  const update = new FirmwareUpdate(firmware)
  running = update
  const panel = showModalDialog(() => <FirmwareProgressPanel update={update} />, {
    allowBack: false,
    barrierDismissible: false,
  })
  update.subscribe(() => update.installing && panel.close())
  update.own(() => {
    panel.close()
    running = undefined
  })
  void update.run()
}
