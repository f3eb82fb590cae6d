import { DEVICE_LOST, sendDeviceCommand20, showDeviceStatusToast } from '../../device'
import { onVisibilityChange } from '../../platform/visibility'
import { type AppDialogOptions, showAppDialog } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { TrainerPageModel } from '../trainer/TrainerPageModel'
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

/** What the pages with a test of three breaths have in common. */
export abstract class TrainerTestModel<Args, Result> extends TrainerPageModel<Args, Result> {
  abstract test: BreathTest

  /** Lets the trainer expect three breaths. Settles when it has been told. */
  protected abstract startTrainer(): Promise<unknown>

  /** The three breaths are taken. */
  protected abstract finish(): void

  override start() {
    super.start()
    // Chrome delivers no samples to a hidden page.
    this.own(onVisibilityChange(() => this.test.interrupt()))
    this.listenAfter(this.startTrainer(), {
      onBreathePoint: (...sample) => this.test.onBreathePoint(...sample),
      onBreathMode: (...end) => this.test.onBreathMode(...end),
      onCalibration: (value) => this.calibrated(value),
      onDeviceStatus: showDeviceStatusToast,
    })
    this.after(1000, () => this.prepareTrainer())
  }

  protected prepareTrainer() {
    sendDeviceCommand20()
  }

  protected calibrated(_value: number) {}

  protected trainerLost() {
    this.test.trainerLost()
  }

  protected async testOver(outcome: TestOutcome) {
    if (outcome === 'complete') return this.finish()
    const notice = notices[outcome]
    if (notice) await showAppDialog({ ...notice, buttonMode: 1, barrierDismissible: false }).closed
    else showToast(DEVICE_LOST)
    this.close()
  }
}
