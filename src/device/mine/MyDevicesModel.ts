import { PageModel } from '../../navigation/Page'
import { homeState } from '../../session/HomeViewModel'
import { showToast } from '../../ui/overlays/toast'
import { disconnectDevice } from '../connectDevice'
import { deviceManager } from '../DeviceManager'
import { showDeviceStatusToast } from '../deviceStatus'
import { findNewFirmware } from '../firmware/findNewFirmware'
import type { Firmware } from '../pages'
import { Command } from '../protocol/codes'
import { sendCommand } from '../trainerCommands'
import { leaveWhenTrainerLost } from '../whenTrainerLost'

export class MyDevicesModel extends PageModel {
  /** What the trainer could be updated to. */
  firmware?: Firmware
  private stay = () => {}

  override start() {
    if (!deviceManager.bleDeviceOfType()) {
      showToast('无设备连接')
      return this.close()
    }
    this.stay = leaveWhenTrainerLost(this)
    this.follow(homeState)
    this.own(
      deviceManager.addDeviceListener({
        onMcuVersion: (version) => void this.after(1000, () => this.lookForFirmware(version)),
        onDeviceStatus: showDeviceStatusToast,
      }),
    )
    // The trainer's version is asked for after its charge.
    sendCommand([Command.power])
  }

  private async lookForFirmware(version: number) {
    this.firmware = (await findNewFirmware(version, this.signal)) ?? this.firmware
    this.notify()
  }

  async disconnect() {
    this.stay()
    await disconnectDevice('tovu', '正在断开连接')
    this.close()
  }
}
