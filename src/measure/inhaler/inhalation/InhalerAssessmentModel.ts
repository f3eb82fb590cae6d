import { type ApiResult, apiFailureResponse } from '../../../api'
import { openPage } from '../../../navigation/navigator'
import { GivenUp } from '../../../platform/GivenUp'
import { log } from '../../../platform/log'
import { saveMedicineBreathRecord } from '../../../store'
import { askUser } from '../../../ui/overlays/appDialog'
import { whileLoading } from '../../../ui/overlays/loading'
import { showToast } from '../../../ui/overlays/toast'
import { InhalerMeasurementDetailScreen } from '../../pages'
import { type AssessedInhaler, type InhalerDevice, NOT_PRESSED, needsPress } from '../InhalerDevice'
import { ENOUGH } from '../results/measurementActions'
import type { Inhalation } from './Inhalation'
import { InhalerPageModel } from './InhalerPageModel'
import { inhalationRecord } from './inhalationRecord'
import { inhalerTargetChart } from './inhalerTargetChart'

export class InhalerAssessmentModel extends InhalerPageModel<{ inhalers: readonly InhalerDevice[] }> {
  private readonly inhalers = this.args.inhalers.map(
    (inhaler): AssessedInhaler => ({ ...inhaler, plan: false, list: [] }),
  )
  device = this.inhalers[0]!
  chart = inhalerTargetChart(this.device)
  protected readonly lowFlow = 0.2
  inhalation = this.newInhalation()
  private measured = (_: Inhalation) => {}

  override start() {
    super.start()
    if (!this.disposed) this.goOn()
  }

  /** Until all inhalers are done. Whoever stops before a decision finds the page idle, and can go on from there. */
  readonly goOn = () => this.busyWhile(() => this.assess())

  /** The same one as before, unless it's done. */
  private get next(): AssessedInhaler | undefined {
    return [this.device, ...this.inhalers].find(({ plan }) => !plan)
  }

  /** After each inhalation the patient reads its details, and closes them with how it goes on. */
  private async assess() {
    do {
      if (this.next) {
        this.device = this.next
        await this.measure()
        await this.guideExhalation()
      }
      const { device, groupKey, inhalers: plan } = this
      const answer = await openPage(InhalerMeasurementDetailScreen, { inhaler: device, groupKey, plan })
      this.signal.throwIfAborted()
      if (answer === true) device.plan = true
      const again = this.inhalers.find(({ id }) => id === answer)
      if (again) {
        again.plan = false
        this.device = again
      }
    } while (this.next)
  }

  /** Over when an inhalation has been saved. */
  private async measure() {
    const inhalation = await this.inhale()
    if (needsPress(this.device) && inhalation.delay === NOT_PRESSED) showToast('未检测到按药动作')
    const box = { text: '数据上传中', showText: true, autoClose: false, allowBack: false }
    const { ok, errorMsg } = await whileLoading(this.save(inhalation), box)
    if (ok) return
    const repeats = await askUser({
      title: '上传失败,请重新评估本次',
      // Without a session, say, no repetition helps.
      message: errorMsg,
      barrierDismissible: false,
    })
    if (!repeats) throw new GivenUp()
    await this.measure()
  }

  private inhale(): Promise<Inhalation> {
    this.chart = inhalerTargetChart(this.device)
    this.renew()
    this.speakInstruction()
    this.startTrainer()
    return new Promise((resolve) => {
      this.measured = resolve
    })
  }

  protected inhaled(inhalation: Inhalation) {
    this.measured(inhalation)
  }

  private async save(inhalation: Inhalation): Promise<ApiResult> {
    const record = inhalationRecord(inhalation, 'assessment', this)
    const reply = await saveMedicineBreathRecord(record).catch((error) => {
      log('inhalation could not be sent', error)
      return apiFailureResponse()
    })
    if (!reply.ok) return reply
    const { device } = this
    device.list = [...device.list, record]
    if (device.list.length === ENOUGH) device.plan = true
    return reply
  }
}
