import { openPage } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { showToast } from '../../ui/overlays/toast'
import { deviceManager } from '../DeviceManager'
import { WifiProvisionPage } from '../pages'
import { wifiProblem } from '../protocol/wifi'
import { whenTrainerLost } from '../whenTrainerLost'
import { offerToConnectTrainer } from './offerToConnectTrainer'

/** No browser knows the phone's Wi-Fi or the ones around it: the user types the network's name. */
export class WifiSetupModel extends PageModel {
  ssid = ''
  password = ''
  passwordHidden = true
  nameMissing = false

  override start() {
    whenTrainerLost(this, offerToConnectTrainer)
  }

  set(changes: Partial<Pick<WifiSetupModel, 'ssid' | 'password' | 'passwordHidden'>>) {
    Object.assign(this, changes)
    this.nameMissing &&= !this.ssid
    this.notify()
  }

  next() {
    const { ssid, password } = this
    this.nameMissing = !ssid
    this.notify()
    if (!ssid) return
    const problem = wifiProblem(ssid, password)
    if (problem) return showToast(problem)
    if (!deviceManager.bleDeviceOfType()) return offerToConnectTrainer()
    void openPage(WifiProvisionPage, { ssid, password })
  }
}
