import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { bluetooth } from '../../platform/bluetooth'
import { lookupText } from '../../platform/texts'
import { askUser } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import type { MeterKind } from '../BluetoothType'
import { readBoundMeter } from '../boundDevices'
import { chooseDevice } from '../chooseDevice'
import { connectDevice, disconnectDevice, NOT_CONNECTED } from '../connectDevice'
import { deviceManager } from '../DeviceManager'
import { isBloodPressureName, isOximeterName } from '../deviceNames'
import { reportDeviceError } from '../deviceStatus'
import { findDevice } from '../findDevice'
import { MyDevicesPage, TrainerConnectPage } from '../pages'

const fits = { oxygen: isOximeterName, bp: isBloodPressureName }

/** All kinds of device at one place. Trainers have pages of their own; a meter is found and connected here. */
export class DeviceBindModel extends PageModel {
  /** The meter being looked for or connected. */
  connecting?: MeterKind

  override start() {
    this.follow(deviceManager)
    this.own(() => bluetooth().scanner?.stop())
    this.own(
      deviceManager.addDeviceListener({
        onDeviceStatus: (code) => {
          if (this.page.isCurrent) reportDeviceError(this.page, code, '连接设备页面', 'onError')
        },
      }),
    )
  }

  openTrainer() {
    bluetooth().scanner?.stop()
    void openPage(deviceManager.bleDeviceOfType() ? MyDevicesPage : TrainerConnectPage)
  }

  /** The connected meter, or the one used last. */
  meterName(kind: MeterKind): string {
    const connected = deviceManager.bleDeviceOfType(kind)
    return connected ? deviceManager.knownDeviceName(kind) : readBoundMeter(kind)
  }

  /** Whether the browser has a list of its own beside the scan. */
  get canChoose(): boolean {
    const { scanner, choose } = bluetooth()
    return scanner !== undefined && choose !== undefined
  }

  /** Looks for the meter by scanning where that's possible, unless the user wants the browser's list. */
  async toggleMeter(kind: MeterKind, fromList = false) {
    if (deviceManager.bleDeviceOfType(kind)) return this.offerToDisconnect(kind)
    if (this.connecting) return showToast('正在连接设备')
    this.connecting = kind
    this.notify()
    const { scanner } = bluetooth()
    const device =
      scanner && !fromList
        ? await findDevice(scanner, ({ name }) => fits[kind](name))
        : await chooseDevice(kind)
    if (this.disposed) return
    const connected = !device || (await connectDevice(device, kind))
    if (!connected && !this.disposed) showToast(NOT_CONNECTED, true)
    this.connecting = undefined
    this.notify()
  }

  private async offerToDisconnect(kind: MeterKind) {
    showToast(kind === 'oxygen' ? lookupText('maiboyilianjie') : '血压仪已连接')
    const agreed = await askUser({
      message: lookupText('shifouduankai'),
      confirmText: lookupText('shi'),
      cancelText: lookupText('fou'),
    })
    if (agreed) await disconnectDevice(kind, lookupText('zhengzaiduankai'))
  }
}
