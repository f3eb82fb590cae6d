/*
 * Leads a patient through the inhalers of an assessment, one saved inhalation at a time. `assess`
 * loops over measuring, saving and the page with the details, whose answer decides how it goes on.
 * An inhaler is done when its `plan` is true, and the loop ends when that holds for all. The
 * trainer's result comes in through `inhaled`, which settles the promise that `inhale` handed out.
 */
import { apiFailureResponse } from '../../api'
import { openPage } from '../../app/navigation/navigator'
import { GivenUp } from '../../platform/GivenUp'
import { log } from '../../platform/log'
import { saveMedicineBreathRecord } from '../../store'
import { askUser } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { InhalerMeasurementDetailScreen } from '../pages'
import type { AssessedInhaler } from './AssessedInhaler'
import { type Inhalation, NOT_PRESSED } from './Inhalation'
import { type InhalerDevice, needsPress } from './InhalerDevice'
import { InhalerPageModel } from './InhalerPageModel'
import { inhalationRecord } from './inhalationRecord'
import { ENOUGH } from './measurementActions'
import { inhalerTargetChart } from './targetChart'

export class InhalerAssessmentModel extends InhalerPageModel<{ inhalers: readonly InhalerDevice[] }> {
  /**
   * Copies, so progress is never written into the inhalers passed in. There must be at least one,
   * since the fields below start with the first.
   */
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

  /** Until all inhalers are done. Whoever gives up on the way finds the page idle, and can go on from there. */
  readonly goOn = () => this.busyWhile(() => this.assess())

  private get next(): AssessedInhaler | undefined {
    return this.inhalers.find(({ plan }) => !plan)
  }

  /** After each inhalation the patient reads its details, and closes them with how it goes on. */
  private async assess() {
    // The body runs once even if all inhalers are done: measuring is skipped then, and the details
    // open straight away.
    do {
      if (this.next) {
        await this.measure(this.next)
        await this.guideExhalation()
      }
      const { device: inhaler, groupKey, inhalers: plan } = this
      const answer = await openPage(InhalerMeasurementDetailScreen, { inhaler, groupKey, plan })
      // Ends the loop before the answer can change a plan.
      this.signal.throwIfAborted()
      // True finishes this inhaler, an id reopens the one it belongs to, and any other answer
      // leaves the plans as they are.
      if (answer === true) inhaler.plan = true
      const again = this.inhalers.find(({ id }) => id === answer)
      if (again) again.plan = false
    } while (this.next)
  }

  /** Over when an inhalation has been saved. */
  private async measure(inhaler: AssessedInhaler) {
    const inhalation = await this.inhale(inhaler)
    if (needsPress(inhaler) && inhalation.delay === NOT_PRESSED) showToast('未检测到按药动作')
    const saving = this.save(inhaler, inhalation)
    if (await whileLoading(saving, { text: '数据上传中', showText: true, autoClose: false })) return
    const repeats = await askUser({
      title: '上传失败,请重新评估本次',
      content: null,
      barrierDismissible: false,
    })
    if (!repeats) throw new GivenUp()
    // A repeat is a new inhalation; the failed record isn't sent again from here.
    await this.measure(inhaler)
  }

  private inhale(inhaler: AssessedInhaler): Promise<Inhalation> {
    this.device = inhaler
    this.chart = inhalerTargetChart(inhaler)
    this.renew()
    this.prompt(this.instruction)
    this.startTrainer()
    // Stays pending until `inhaled` is called. Each new inhalation replaces the resolver of the
    // one before.
    return new Promise((resolve) => {
      this.measured = resolve
    })
  }

  protected inhaled(inhalation: Inhalation) {
    this.measured(inhalation)
  }

  /** What the back end has counts, also where nobody has waited for its answer. */
  private async save(inhaler: AssessedInhaler, inhalation: Inhalation): Promise<boolean> {
    const { patientId, deviceName, groupKey } = this
    const record = inhalationRecord(inhalation, 'assessment', {
      device: inhaler,
      patientId,
      deviceName,
      groupKey,
    })
    // A rejection becomes a failed reply, so that `measure` can ask for a repeat.
    const reply = await saveMedicineBreathRecord(record).catch((error) => {
      log('inhalation could not be sent', error)
      return apiFailureResponse()
    })
    if (!reply.ok) return false
    inhaler.list = [...inhaler.list, record]
    // Equality closes an inhaler just once: one reopened with ENOUGH records stays open after
    // further saves until the details answer true.
    if (inhaler.list.length === ENOUGH) inhaler.plan = true
    return true
  }
}
