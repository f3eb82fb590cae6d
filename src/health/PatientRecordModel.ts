import { UserError } from '../platform/UserError'
import { currentPatient, patients } from '../session/patients'
import { RecordViewModel } from '../ui/states/RecordViewModel'

/** Something that the back end keeps of whoever is measured. */
export abstract class PatientRecordModel<T> extends RecordViewModel<T> {
  private patientId?: number

  constructor() {
    super()
    this.follow(patients, () => {
      const person = currentPatient()
      if (person && this.patientId && person.id !== this.patientId) this.loadAnew()
    })
  }

  /** `signal` is that of `loadData`. */
  protected abstract loadOf(patientId: number, signal: AbortSignal): Promise<T | undefined>

  /** Nothing of what was shown stays: it belongs to somebody else, or to another time. */
  loadAnew() {
    this.forget()
    return this.load()
  }

  protected async loadData(signal: AbortSignal) {
    await patients.loadMissing()
    const person = currentPatient()
    if (!person && !patients.isLoaded) throw new UserError(patients.failure)
    if (!person) return undefined
    this.patientId = person.id
    return this.loadOf(person.id, signal)
  }
}
