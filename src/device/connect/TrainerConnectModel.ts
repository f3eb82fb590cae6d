import { userPageAddress } from '../../api/webAddress'
import { GeneralWebPage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { type BluetoothScanner, bluetooth, type Peripheral } from '../../platform/bluetooth'
import { homeState } from '../../session/HomeViewModel'
import { BaseModel } from '../../ui/BaseModel'
import { showLoadingDialog } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { chooseDevice, chosenDevices } from '../chooseDevice'
import { connectDevice, NOT_CONNECTED } from '../connectDevice'
import { deviceManager } from '../DeviceManager'
import { ContactSelectedEvent } from '../deviceEvents'
import { isTrainerName } from '../deviceNames'
import { SCAN_TIME } from '../findDevice'

const BETWEEN_SCANS = 500
const LONGEST_WAIT = 10_000

/** Looks for trainers again and again until one is connected, and connects the one the user taps. */
export class TrainerConnectModel extends PageModel {
  /** Being connected right now. */
  selected?: Peripheral
  private found = chosenDevices.filter(({ name }) => isTrainerName(name))
  private connecting = false
  private readonly scanner = bluetooth().scanner

  /** The connected trainer doesn't answer scans, yet it's here. */
  get devices(): readonly Peripheral[] {
    const { device, connected } = deviceManager.connections.tovu
    return !connected || !device || this.found.includes(device) ? this.found : [device, ...this.found]
  }

  get scanning(): boolean {
    return this.scanner?.scanning ?? false
  }

  get canScan(): boolean {
    return this.scanner !== undefined
  }

  /** Whether the browser has a list of its own, as the only way or beside the scan. */
  get canChoose(): boolean {
    return bluetooth().choose !== undefined
  }

  override start() {
    this.follow(deviceManager)
    this.follow(homeState)
    const { scanner } = this
    if (!scanner) return
    this.own(scanner.onChange(() => this.takeResults(scanner)))
    this.own(bluetooth().onAdapterChange(() => this.scan()))
    this.own(() => scanner.stop())
    this.scan()
  }

  private scan() {
    const { scanner } = this
    if (!scanner) return
    if (bluetooth().adapter !== 'on') return scanner.stop()
    if (!scanner.scanning && !this.connecting && !deviceManager.bleDeviceOfType()) scanner.start(SCAN_TIME)
  }

  /**
   * While a scan runs, the devices found before stay in their places: somebody may be about to tap one. What was chosen
   * from the browser's list stays for good, since no scan finds it.
   */
  private takeResults({ scanning, results }: BluetoothScanner) {
    const known = [...new Set([...this.found, ...results.filter(({ name }) => isTrainerName(name))])]
    const staying = [...results, ...chosenDevices, this.selected]
    this.found = scanning ? known : known.filter((device) => staying.includes(device))
    if (!scanning) this.after(BETWEEN_SCANS, () => this.scan())
    this.notify()
  }

  /** Ends the scan that is running, or starts one anew without the trainer connected so far. */
  search() {
    const { scanner } = this
    if (!scanner) return this.choose()
    if (scanner.scanning) return scanner.stop()
    deviceManager.disconnect()
    scanner.start(SCAN_TIME)
  }

  async choose() {
    const device = await chooseDevice('tovu')
    if (!device || this.disposed) return
    this.found = [...new Set([...this.found, device])]
    this.notify()
    if (!device.connected) await this.connect(device)
  }

  async connect(device: Peripheral) {
    if (device === this.selected) return
    if (this.connecting) return showToast('有设备正在连接中')
    if (device.connected) return device.disconnect()
    this.connecting = true
    this.selected = device
    this.notify()
    const connected = await connectDevice(device, 'tovu')
    if (this.disposed) return
    this.selected = undefined
    this.notify()
    if (connected) await this.waitForTrainer(device)
    else showToast(NOT_CONNECTED, true)
    this.connecting = false
    this.scan()
  }

  /**
   * The page closes when the trainer has taken over who is measured. Without a network or without persons it's never
   * told, and is connected all the same. Nothing closes for a user who takes the box away or is on another page.
   */
  private async waitForTrainer(device: Peripheral) {
    const isLungMeter = device.name.startsWith('R')
    const box =
      isLungMeter || !this.page.isCurrent
        ? undefined
        : showLoadingDialog({ text: '正在同步信息', showText: true })
    const wait = this.part(new BaseModel())
    const end = () => wait.dispose()
    wait.on(ContactSelectedEvent, end)
    wait.after(LONGEST_WAIT, end)
    wait.follow(deviceManager, () => deviceManager.bleDeviceOfType() || end())
    void box?.closed.then(end)
    await new Promise<void>((resolve) => wait.own(resolve))
    const awaited = !box || box.isOpen
    box?.close()
    if (this.disposed) return
    if (!deviceManager.bleDeviceOfType()) showToast('设备已断开')
    else if (awaited && this.page.isCurrent) this.close()
  }

  openHelp() {
    const url = userPageAddress('breath/device/doc', { app_type: 8 })
    void openPage(GeneralWebPage, { url, title: '连接设备帮助' })
  }
}
