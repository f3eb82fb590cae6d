import { makeRequestId } from '../../../api'
import {
  deviceManager,
  sendDeviceCommand5,
  sendInhalerMeasureStart,
  showDeviceStatusToast,
} from '../../../device'
import { stopSpeaking } from '../../../media/speech'
import { lookupText } from '../../../platform/texts'
import { onVisibilityChange, whenVisible } from '../../../platform/visibility'
import { currentPatient } from '../../../session/patients'
import type { Chart } from '../../../ui/chart'
import { showToast } from '../../../ui/overlays/toast'
import type { LitresPerSecond } from '../../breath'
import { TrainerPageModel } from '../../trainer/TrainerPageModel'
import type { InhalerDevice } from '../InhalerDevice'
import { BreathingGuideDialog, buildExhaleGuideOptions } from './BreathingGuideDialog'
import { Inhalation, type InhalationEnd } from './Inhalation'
import { holdPrompt, inhalerInstruction } from './instructions'
import { showBreathHoldCountdown } from './showBreathHoldCountdown'

/** What the assessment and the training have in common: one inhalation after another, each of them a new `Inhalation`. */
export abstract class InhalerPageModel<Args> extends TrainerPageModel<Args> {
  readonly groupKey = makeRequestId()
  abstract readonly device: InhalerDevice
  abstract readonly chart: Chart
  abstract inhalation: Inhalation
  /** See `Inhalation`. */
  protected abstract readonly lowFlow: LitresPerSecond
  private guide?: BreathingGuideDialog
  /** `person` is missing where nobody knows the height. */
  private readonly age = currentPatient()?.age

  /** The figures of this inhalation are complete, and the trainer has been stopped. */
  protected abstract inhaled(inhalation: Inhalation): void

  override start() {
    super.start()
    if (this.disposed) return
    // Chrome delivers no samples to a hidden page.
    this.own(onVisibilityChange(() => this.inhalation.interrupt()))
    this.own(
      deviceManager.addDeviceListener({
        onBreathePoint: (breathNumber, point, pressure, flow) => {
          if (point === 0) this.guide?.close()
          this.inhalation.onBreathePoint(breathNumber, point, pressure, flow)
        },
        onBreathMode: (...report) => this.inhalation.onBreathMode(...report),
        onDeviceMark: () => this.inhalation.onDeviceMark(),
        onDeviceStatus: showDeviceStatusToast,
      }),
    )
  }

  get instruction(): string {
    return inhalerInstruction(this.device, this.age)
  }

  protected speakInstruction() {
    this.prompt(this.instruction, () => !this.inhalation.breath)
  }

  protected newInhalation(): Inhalation {
    return this.part(
      new Inhalation({
        device: this.device,
        chart: this.chart,
        paramG: () => this.paramG(true),
        lowFlow: this.lowFlow,
        onHold: () => this.holdBegins(),
        onOver: (end) => this.inhalationOver(end),
      }),
    )
  }

  /** Lets the trainer feel like the inhaler and wait for an inhalation. */
  protected startTrainer() {
    // It may have gone while it wasn't needed.
    this.checkTrainer()
    sendInhalerMeasureStart(this.device.inspt_max, this.device.target_load)
  }

  private holdBegins() {
    showToast(lookupText('bignqi'))
    this.prompt(holdPrompt(this.device.bht_max))
    showBreathHoldCountdown(this.inhalation, this.device.bht_max)
  }

  private inhalationOver(end: InhalationEnd) {
    sendDeviceCommand5()
    if (end === 'measured') {
      // Otherwise the patient would still be told to hold a breath that is over.
      stopSpeaking()
      return this.inhaled(this.inhalation)
    }
    if (end === 'deviceLeft') {
      showToast('设备已退出')
      return this.close()
    }
    return this.repeat()
  }

  /** The same inhalation once more, as if there had been none. */
  private async repeat() {
    const { breath, curve } = this.inhalation
    await whenVisible()
    if (this.disposed) return
    if (breath) showToast('吸气时离开了本应用，请重新吸气', true)
    this.chart.keepLiveSeries(curve)
    this.renew()
    this.startTrainer()
  }

  /** Waits for another inhalation. The curves of earlier ones stay. */
  protected renew() {
    this.inhalation.dispose()
    this.inhalation = this.newInhalation()
    this.notify()
  }

  /** Settles when the patient has had the time to breathe out, or inhales again. */
  protected async guideExhalation() {
    this.guide = new BreathingGuideDialog(buildExhaleGuideOptions())
    await this.guide.closed
    await whenVisible()
    this.signal.throwIfAborted()
  }

  /** It's needed only for inhaling: whoever holds the breath, or waits until it's saved, keeps what was measured. */
  protected trainerLost() {
    const { end, holdLeft } = this.inhalation
    if (end === 'measured' || holdLeft !== undefined) return
    this.close()
    showToast(lookupText('shebeiyiduankai'))
  }
}
