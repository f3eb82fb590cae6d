import { openPage } from '../navigation/navigator'
import { deviceManager } from './DeviceManager'
import { TrainerConnectPage } from './pages'

/**
 * Lets the user connect a trainer where there is none, and answers whether there is one now. What doesn't go on by itself
 * after that waits for another tap.
 */
export async function ensureTrainerConnected({ goesOn = true } = {}): Promise<boolean> {
  if (deviceManager.bleDeviceOfType()) return true
  await openPage(TrainerConnectPage)
  return goesOn && deviceManager.bleDeviceOfType()
}
