import { BaseModel } from '../../ui/BaseModel'
import type { Patient } from './breaths'

/** What all simulated devices share: who breathes, and what goes wrong. */
export class Simulation extends BaseModel {
  patient: Patient = 'healthy'
  /** Off: each breath waits for the trainer's `breathe()`. */
  breathesByItself = true

  readonly faults = {
    /** Nothing arrives. */
    silent: false,
    /** Frames end in the next notification. */
    split: false,
    /** Several frames come in one notification. */
    joined: false,
    /** One notification in ten has a wrong bit. */
    damaged: false,
  }

  set(changes: Partial<Pick<Simulation, 'patient' | 'breathesByItself'>>) {
    Object.assign(this, changes)
    this.notify()
  }

  setFaults(faults: Partial<Simulation['faults']>) {
    Object.assign(this.faults, faults)
    this.notify()
  }
}
