import { apiPost } from '../../api'
import { openPage } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { InhalerComparisonScreen, type MeasurementDetailArgs } from '../pages'
import { isUsed, Measurements } from './Measurements'
import { type MeasurementAction, measurementActions } from './measurementActions'
import type { MedicationBreathRecord } from './records'

export class InhalerMeasurementDetailModel extends PageModel<MeasurementDetailArgs, true | number> {
  /** Those through one inhaler. */
  measurements = this.part(new Measurements(this.args.groupKey, this.args.inhaler.id))
  /** What the patient has chosen since they were loaded: the one to look at, and the one that counts. */
  private looksAt?: number
  private usesNow?: MedicationBreathRecord

  override start() {
    this.measurements.load()
  }

  get records(): readonly MedicationBreathRecord[] {
    return this.measurements.record ?? []
  }

  /** The newest one, unless another was chosen. */
  get index(): number {
    return this.looksAt ?? this.records.length - 1
  }

  get isShownUsed(): boolean {
    return this.records[this.index] === (this.usesNow ?? this.records.findLast(isUsed))
  }

  get actions(): readonly MeasurementAction[] {
    return measurementActions(this.args.plan, this.records.length)
  }

  show(index: number) {
    this.looksAt = index
    this.notify()
  }

  /** Lets the measurement shown count for its inhaler. */
  markShown() {
    return this.once(async () => {
      const shown = this.records[this.index]!
      const reply = await this.sendOnce({ medicine_breath_id: shown.id }, (body) =>
        apiPost('partner/medicine/breath/medication-evaluation-set', body),
      )
      if (!reply.ok) return showToast(reply.errorMsg || '出错了')
      this.usesNow = shown
      this.notify()
    })
  }

  act(action: MeasurementAction) {
    if (action === '完成') return this.compare()
    if (action === '切换装置') return this.close(true)
    const { inhalerId } = this.measurements
    this.close(inhalerId === this.args.inhaler.id ? undefined : inhalerId)
  }

  /** Once there is something to decide on, only a decision leads on. */
  override back() {
    if (!this.measurements.record) this.close()
  }

  private compare() {
    return this.once(async () => {
      const { groupKey } = this.args
      const inhalerId = await openPage(InhalerComparisonScreen, { groupKey })
      if (inhalerId === undefined) return
      const measurements = this.part(new Measurements(groupKey, inhalerId))
      if (!(await whileLoading(measurements.refresh()))) return measurements.showErrorToast()
      this.measurements.dispose()
      this.measurements = measurements
      this.looksAt = undefined
      this.usesNow = undefined
      this.notify()
    })
  }
}
