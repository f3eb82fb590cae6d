import { apiGet } from '../../api'
import { asObject } from '../../api/json'
import { currentPatient, measuredPersons } from '../../app/measuredPersons'
import { PageModel } from '../../app/navigation/Page'
import { checkHaveCacheAndShowDialog, planTypes } from '../../store'
import { showToast, toastsRead } from '../../ui/overlays/toast'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { type DayPlan, readDayPlan } from './DayPlan'
import type { PrescribedTask } from './PrescribedTask'
import { startTask } from './startTask'

export class PrescriptionModel extends PageModel<{ kind: 'tasks' | 'drugPlan' }> {
  plan = this.planOf(currentPatient()?.id)
  /** Otherwise only the first training shows, and those done today. */
  breathingExpanded = false

  override start() {
    this.follow(measuredPersons, () => this.takePerson())
    this.plan.load()
  }

  private planOf(patientId = 0) {
    return this.part(new DayPlanModel(patientId))
  }

  private takePerson() {
    const id = currentPatient()?.id
    if (id && id !== this.plan.patientId) {
      this.plan.dispose()
      this.plan = this.planOf(id)
      this.plan.load()
    }
    this.notify()
  }

  async refreshPrescription() {
    const { plan } = this
    await plan.load()
    // The back end is asked for the patient's questionnaires too; nothing shows them here.
    apiGet('partner/prescribe/getquestionnairelist', { jzrid: plan.patientId })
  }

  toggleBreathing() {
    this.breathingExpanded = !this.breathingExpanded
    this.notify()
  }

  /** What waits to be uploaded comes first. */
  go(task: PrescribedTask) {
    return this.once(async () => {
      const { patientId } = this.plan
      const onUploaded = () => this.plan.reload()
      if (await checkHaveCacheAndShowDialog(patientId, planTypes, { onUploaded })) return
      try {
        await startTask(task, patientId)
      } finally {
        this.plan.reload()
      }
    })
  }
}

class DayPlanModel extends RecordViewModel<DayPlan> {
  /** Why there is none. */
  emptyText = '暂无处方'

  constructor(readonly patientId: number) {
    super()
  }

  protected async loadData() {
    const reply = await this.request('daily-plan-list')
    const data = reply.orThrow()
    const plan = reply.isEmpty ? undefined : readDayPlan(data)
    if (!plan) await this.explainEmpty()
    return plan
  }

  /** After something was done. What was loaded before stays, but nobody should take it for the newest. */
  async reload() {
    if (await this.refresh()) return
    // Why a task couldn't start, say.
    await toastsRead()
    if (this.record && !this.disposed) showToast('加载失败')
  }

  private async explainEmpty() {
    const reply = await this.request('plan-assessment-data')
    const { SCALE, PLAN } = (reply.ok && asObject(reply.data)) || {}
    if (asObject(SCALE)?.complete === false) this.emptyText = '暂无处方，请等待医生下达处方'
    else if (asObject(PLAN)?.complete === false) this.emptyText = '医生处方审核中'
    if (reply.ok) showToast(this.emptyText)
  }

  private request(path: string) {
    return apiGet(`partner/prescribe-health/${path}`, { jzrid: this.patientId }, { signal: this.signal })
  }
}
