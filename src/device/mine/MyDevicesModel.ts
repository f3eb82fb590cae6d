import { homeState } from '../../app/HomeViewModel'
import { PageModel } from '../../app/navigation/Page'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { deviceManager } from '../DeviceManager'
import { showDeviceStatusToast } from '../deviceStatus'
import { findNewFirmware } from '../firmware/findNewFirmware'
import type { Firmware } from '../pages'
import { Command } from '../protocol/codes'
import { sendCommand } from '../trainerCommands'
import { leaveWhenTrainerLost } from '../whenTrainerLost'
import { pause } from '../writeFrame'

const DISCONNECT_TIME = 2000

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
    this.firmware = (await findNewFirmware(version)) ?? this.firmware
    this.notify()
  }

  readonly disconnect = async () => {
    this.stay()
    deviceManager.disconnect()
    await whileLoading(pause(DISCONNECT_TIME), { text: '正在断开连接', showText: true })
    this.close()
  }
}
