import { apiGet } from '../../../api'
import { list } from '../../../api/read'
import { RecordViewModel } from '../../../ui/states/RecordViewModel'
import { MedicationBreathRecord } from './records'

const measurements = list(MedicationBreathRecord)

/** The inhalations of one assessment, as the back end judges them: all of them, or those through one inhaler. */
export class Measurements extends RecordViewModel<readonly MedicationBreathRecord[]> {
  private chosen?: MedicationBreathRecord

  constructor(
    private readonly groupKey: string,
    readonly inhalerId = 0,
  ) {
    super()
  }

  /** Of one inhaler's measurements the one that counts. */
  get used(): MedicationBreathRecord | undefined {
    return this.chosen ?? this.record?.findLast(isUsed)
  }

  /** The patient has chosen it since they were loaded. */
  use(measurement: MedicationBreathRecord) {
    this.chosen = measurement
    this.notify()
  }

  /** One that can't be read fails them all: what is missing would look as if it had never been measured. */
  protected async loadData() {
    const query = { group_key: this.groupKey, apparatus_id: this.inhalerId }
    const reply = await apiGet('partner/medicine/breath/medication-apparatus-breath', query, {
      signal: this.signal,
    })
    const records = measurements.read(reply.orThrow('出错了'), 'data')
    return records?.length ? records : undefined
  }
}

export const isUsed = ({ evaluationResult }: MedicationBreathRecord) => evaluationResult === 1
