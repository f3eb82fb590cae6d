import { makeRequestId } from '../../api'
import {
  deviceManager,
  sendDeviceCommand5,
  sendInhalerMeasureStart,
  showDeviceStatusToast,
} from '../../device'
import { onVisibilityChange, whenVisible } from '../../platform/visibility'
import type { Chart } from '../../ui/chart'
import { showToast } from '../../ui/overlays/toast'
import { lookupText } from '../../ui/texts'
import type { LitresPerSecond } from '../breath'
import { TrainerPageModel } from '../trainer/TrainerPageModel'
import { showBreathHoldCountdown } from './BreathHoldCountdownDialog'
import { Inhalation, type InhalationEnd } from './Inhalation'
import type { InhalerDevice } from './InhalerDevice'
import { inhalerInstruction } from './instructions'

/** What the assessment and the training have in common: one inhalation after another, each of them a new `Inhalation`. */
export abstract class InhalerPageModel<Args, Result = void> extends TrainerPageModel<Args, Result> {
  readonly groupKey = makeRequestId()
  abstract readonly device: InhalerDevice
  abstract readonly chart: Chart
  abstract inhalation: Inhalation
  /** See `Inhalation`. */
  protected abstract readonly lowFlow: LitresPerSecond

  /** The figures of this inhalation are complete, and the trainer has been stopped. */
  protected abstract inhaled(inhalation: Inhalation): void

  override start() {
    super.start()
    if (this.disposed) return
    // Chrome delivers no samples to a hidden page.
    this.own(onVisibilityChange((hidden) => hidden && this.inhalation.interrupt()))
    this.own(
      deviceManager.addDeviceListener({
        onBreathePoint: (...sample) => this.inhalation.onBreathePoint(...sample),
        onBreathMode: (...report) => this.inhalation.onBreathMode(...report),
        onDeviceMark: () => this.inhalation.onDeviceMark(),
        onDeviceStatus: showDeviceStatusToast,
      }),
    )
  }

  get instruction(): string {
    return inhalerInstruction(this.device, this.person?.age)
  }

  /** For the live series `curve` of the chart. */
  protected newInhalation(curve = 0): Inhalation {
    return this.part(
      new Inhalation({
        device: this.device,
        chart: this.chart,
        curve,
        paramG: () => this.paramG(true),
        lowFlow: this.lowFlow,
        onHold: () => this.holdBegins(),
        onOver: (end) => this.inhalationOver(end),
      }),
    )
  }

  /** Lets the trainer feel like the inhaler and wait for an inhalation. */
  protected startTrainer() {
    sendInhalerMeasureStart(this.device.inspt_max, this.device.target_load)
  }

  private holdBegins() {
    showToast(lookupText('bignqi'))
    this.prompt(`尽可能屏气${this.device.bht_max}秒`)
    showBreathHoldCountdown(this.inhalation)
  }

  private async inhalationOver(end: InhalationEnd) {
    sendDeviceCommand5()
    if (end === 'measured') return this.inhaled(this.inhalation)
    if (end === 'deviceLeft') {
      showToast('设备已退出')
      return this.close()
    }
    const { breath } = this.inhalation
    await whenVisible()
    if (this.disposed) return
    if (breath) showToast('吸气时离开了本应用，请重新吸气', true)
    this.repeat()
  }

  /** The same inhalation once more. */
  protected repeat() {
    this.inhalation.dispose()
    this.inhalation = this.newInhalation()
    this.startTrainer()
    this.notify()
  }
}
