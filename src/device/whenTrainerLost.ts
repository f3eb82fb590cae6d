import { popToFirstRoute } from '../navigation/navigator'
import type { PageModel } from '../navigation/Page'
import { showToast } from '../ui/overlays/toast'
import { deviceManager } from './DeviceManager'

/** Runs `react` when the trainer of the page that the user is on is gone. Ends with the page, or when called. */
export function whenTrainerLost<Args>(model: PageModel<Args>, react: () => void): () => void {
  return model.follow(deviceManager, () => {
    if (!deviceManager.bleDeviceOfType() && model.page.isCurrent) react()
  })
}

/** A page about the connected trainer has nothing to show without it. */
export function leaveWhenTrainerLost<Args>(model: PageModel<Args>): () => void {
  return whenTrainerLost(model, () => {
    showToast('设备已断开')
    popToFirstRoute()
  })
}
