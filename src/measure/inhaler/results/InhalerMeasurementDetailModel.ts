import { apiPost } from '../../../api'
import { openPage } from '../../../navigation/navigator'
import { PageModel } from '../../../navigation/Page'
import { whileLoading } from '../../../ui/overlays/loading'
import { showToast } from '../../../ui/overlays/toast'
import { InhalerComparisonScreen, type MeasurementDetailArgs } from '../../pages'
import { Measurements } from './Measurements'
import { type MeasurementAction, measurementActions } from './measurementActions'
import type { MedicationBreathRecord } from './records'

export class InhalerMeasurementDetailModel extends PageModel<MeasurementDetailArgs, true | number> {
  /** Those through one inhaler. */
  measurements = this.part(new Measurements(this.args.groupKey, this.args.inhaler.id))
  /** The one that the patient has chosen to look at since they were loaded. */
  private looksAt?: number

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
    return this.records[this.index] === this.measurements.used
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
      const { measurements } = this
      const shown = this.records[this.index]!
      const reply = await this.sendOnce({ medicine_breath_id: shown.id }, async (body) => {
        const reply = await apiPost('partner/medicine/breath/medication-evaluation-set', body)
        if (reply.ok) measurements.use(shown)
        return reply
      })
      if (!reply.ok) showToast(reply.errorMsg || '出错了')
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
      if (!(await whileLoading(measurements.refresh())))
        return showToast(measurements.viewStateError!.message)
      this.measurements.dispose()
      this.measurements = measurements
      this.looksAt = undefined
      this.notify()
    })
  }
}
