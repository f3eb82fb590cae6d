import { BaseModel } from '../../ui/BaseModel'
import type { Patient } from './breaths'

/** What all simulated devices share: who breathes, and what goes wrong. */
export class Simulation extends BaseModel {
  patient: Patient = 'healthy'
  /** Off: each breath waits for the trainer's `breathe()`. */
  breathesByItself = true
  /** Blood oxygen in percent, and heartbeats in a minute. */
  spo2 = 97
  pulseRate = 72
  /** An oximeter that hangs beside the finger measures nothing. */
  oximeterWorn = true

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

  set(changes: Partial<Omit<Simulation, keyof BaseModel | 'faults'>>) {
    Object.assign(this, changes)
    this.notify()
  }

  setFaults(faults: Partial<Simulation['faults']>) {
    Object.assign(this.faults, faults)
    this.notify()
  }
}
