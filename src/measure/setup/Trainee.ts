import { apiGet, asObject } from '../../api'
import { looseInteger, looseNumber, type RecordOf, record } from '../../api/read'
import { fetchLatestTraining } from '../../store'
import { BaseModel } from '../../ui/BaseModel'
import { showToast } from '../../ui/overlays/toast'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { fetchInhalers } from '../inhaler/fetchInhalers'
import type { InhalerDevice } from '../inhaler/InhalerDevice'
import { fetchPlanSuggestion, type PlanSuggestion } from './planSuggestion'

/** The inhalers that this person uses. */
export class Inhalers extends RecordViewModel<readonly InhalerDevice[]> {
  selected = 0

  constructor(private readonly patientId: number) {
    super()
  }

  protected async loadData() {
    const inhalers = await fetchInhalers(this.patientId, this.signal)
    return inhalers.length > 0 ? inhalers : undefined
  }

  get chosen(): InhalerDevice | undefined {
    return this.record?.[this.selected]
  }

  select(at: number) {
    this.selected = at
    this.notify()
  }
}

const LastTraining = record({
  train_model: looseInteger,
  /** In litres. */
  ToVol: looseNumber.or(0),
})

/** What the back end knows of somebody who is about to train. It ends with them: what comes later changes nothing. */
export class Trainee extends BaseModel {
  readonly inhalers: Inhalers
  suggestion?: PlanSuggestion
  lastTraining?: RecordOf<typeof LastTraining>
  private loads = 0

  constructor(readonly id: number) {
    super()
    this.inhalers = this.part(new Inhalers(id))
  }

  async loadSuggestion() {
    this.suggestion = await fetchPlanSuggestion(this.id, this.signal)
  }

  /** Of several loads at once the newest counts. */
  async loadLastTraining() {
    const load = ++this.loads
    const reply = await fetchLatestTraining(this.id, this.signal)
    const training = reply.ok && asObject(reply.data)
    if (!training || load !== this.loads) return
    this.lastTraining = LastTraining.fromJson(training)
    this.notify()
  }

  /** What the back end has to say about this person's trainings, if anything. */
  async showStatusMessage() {
    const query = { jzrid: this.id }
    const reply = await apiGet('breath/dashborad/train-status', query, { signal: this.signal })
    const message = reply.ok && asObject(reply.data)?.message
    if (typeof message === 'string' && message.trim()) showToast(message, true)
  }
}
