import { currentPatient, measuredPersons } from '../../app/measuredPersons'
import { PageModel } from '../../app/navigation/Page'
import { deviceManager, sendDeviceCommand5, sendDeviceCommand20, showDeviceStatusToast } from '../../device'
import { isDevicePromptSoundOn, speak, stopSpeaking } from '../../media/speech'
import { onVisibilityChange } from '../../platform/visibility'
import { keepScreenOn } from '../../platform/wakeLock'
import { type AppDialogOptions, showAppDialog } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { breathParamGForDevice, type CmH2O, measuredPerson } from '../breath'
import type { BreathTest, TestOutcome } from './BreathTest'

/** Why the test can't go on. */
const notices: Partial<Record<TestOutcome, AppDialogOptions>> = {
  deviceLeft: { title: '提示', message: '设备已退出测试', confirmText: '确认' },
  beyondLimits: {
    title: '测试数值异常,无法保存数据',
    message: '您还可以回到首页,重新进入测试页再尝试',
    confirmText: '请重新测试',
  },
  interrupted: {
    title: '提示',
    message: '吹气时离开了本应用，数据不完整，请重新测试',
    confirmText: '确认',
  },
}

/** What the pages with a test on the trainer have in common. */
export abstract class TrainerTestModel<Args, Result> extends PageModel<Args, Result> {
  /** Whoever is measured stays the same for as long as the page is open. */
  readonly patientId = currentPatient()?.id ?? 0
  readonly person = measuredPerson(measuredPersons.current)
  readonly deviceName = deviceManager.knownDeviceName()

  abstract test: BreathTest

  /** The three breaths are taken. */
  protected abstract finish(): void

  override start() {
    this.own(keepScreenOn())
    this.own(sendDeviceCommand5)
    this.own(stopSpeaking)
    this.after(1000, () => this.prepareTrainer())

    this.own(
      deviceManager.addDeviceListener({
        onBreathePoint: (...sample) => this.test.onBreathePoint(...sample),
        onBreathMode: (...end) => this.test.onBreathMode(...end),
        onCalibration: (value) => this.calibrated(value),
        onDeviceStatus: showDeviceStatusToast,
      }),
    )
    this.follow(deviceManager, () => this.checkTrainer())
    this.checkTrainer()

    // Chrome delivers no samples to a hidden page.
    this.own(onVisibilityChange(() => this.test.interrupt()))
  }

  protected prepareTrainer() {
    sendDeviceCommand20()
  }

  protected calibrated(_value: number) {}

  protected checkTrainer() {
    if (!deviceManager.bleDeviceOfType()) this.test.trainerLost()
  }

  protected paramG(isInhale: boolean): CmH2O {
    const { mcuVersion } = deviceManager.connections.tovu
    return breathParamGForDevice({ name: this.deviceName, mcuVersion }, isInhale)
  }

  protected prompt(text: string) {
    if (isDevicePromptSoundOn()) speak(text)
  }

  protected async testOver(outcome: TestOutcome) {
    if (outcome === 'complete') return this.finish()
    const notice = notices[outcome]
    if (notice) await showAppDialog({ ...notice, buttonMode: 1, barrierDismissible: false }).closed
    else showToast('设备已断开,请重新连接')
    this.close()
  }
}
