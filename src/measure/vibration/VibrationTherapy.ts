import type { DeviceDataListener } from '../../device'
import { BaseModel } from '../../ui/BaseModel'
import { type CmH2O, VIBRATION_SAMPLE_SECONDS } from '../breath'
import { PressureSweep } from './PressureSweep'
import { VibrationStatistics } from './VibrationStatistics'

/** What a vibrating trainer calls its mode. */
const VIBRATING = 8

const LEAST_SAMPLES = 5 / VIBRATION_SAMPLE_SECONDS
/** The figures on the page change ten times a second. */
const SAMPLES_TO_A_CHANGE = 0.1 / VIBRATION_SAMPLE_SECONDS
/** The trainer sends samples only while the patient blows. */
const PAUSE_BETWEEN_EXHALATIONS = 800
const EXHALATIONS_TO_A_COUGH = 10
const NO_PROMPT_FOR = 10_000

interface VibrationTherapyOptions {
  /** The patient should cough now. Settles when they have been told. */
  readonly onCoughDue: () => Promise<unknown>
  /** The trainer has stopped by itself, or is gone. What it measured stays until `clear`. */
  readonly onLeft: () => void
}

/**
 * The patient blows against a vibrating trainer. It listens to the trainer's messages as they come, and notifies when its
 * state or a figure has changed, but not with every sample: 500 of them arrive in a second.
 */
export class VibrationTherapy extends BaseModel implements DeviceDataListener {
  state: 'idle' | 'waiting' | 'running' | 'left' = 'idle'
  exhalations = 0
  samples: CmH2O[] = []
  statistics = new VibrationStatistics()
  sweep = new PressureSweep()

  private lastSampleAt = -Infinity
  private promptingCough = false

  constructor(private readonly options: VibrationTherapyOptions) {
    super()
  }

  get seconds(): number {
    return this.samples.length * VIBRATION_SAMPLE_SECONDS
  }

  /** Shorter therapies aren't saved. */
  get canSave(): boolean {
    return this.samples.length >= LEAST_SAMPLES
  }

  /** The trainer was told to start. It runs once the trainer says so. */
  begin() {
    this.change('waiting')
  }

  onBreathMode(mode: number, total: number, remaining: number) {
    const hasStarted = mode === VIBRATING && total === 1 && remaining === 1
    if (hasStarted && this.state === 'waiting') this.change('running')
    if (mode === 0 && total === 0 && remaining === 0) this.leave()
  }

  /** The trainer has stopped by itself, or its connection is lost. */
  leave() {
    // Before a start and after the app's own stop it has nothing to leave.
    if (this.state !== 'waiting' && this.state !== 'running') return
    this.change('left')
    this.options.onLeft()
  }

  onExhaleValue(pressure: CmH2O) {
    if (this.state !== 'running') return
    const now = performance.now()
    if (now - this.lastSampleAt > PAUSE_BETWEEN_EXHALATIONS) this.beginExhalation()
    this.lastSampleAt = now

    const value = Math.max(0, pressure)
    this.samples.push(value)
    this.statistics.add(value)
    this.sweep.add(value)
    if (this.samples.length % SAMPLES_TO_A_CHANGE === 0) this.notify()
  }

  private beginExhalation() {
    this.exhalations++
    if (this.exhalations % EXHALATIONS_TO_A_COUGH === 0 && !this.promptingCough) this.promptCough()
    this.notify()
  }

  private async promptCough() {
    this.promptingCough = true
    await this.options.onCoughDue()
    this.after(NO_PROMPT_FOR, () => {
      this.promptingCough = false
    })
  }

  /** Forgets what was measured, for the next run. */
  clear() {
    this.exhalations = 0
    this.samples = []
    this.statistics = new VibrationStatistics()
    this.sweep = new PressureSweep()
    this.lastSampleAt = -Infinity
    this.change('idle')
  }

  private change(state: typeof this.state) {
    this.state = state
    this.notify()
  }
}
