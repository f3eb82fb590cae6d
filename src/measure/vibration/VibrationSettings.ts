import { showToast } from '../../ui/overlays/toast'

/** What the trainer calls each resistance level, and how fast it can vibrate there, in Hz. */
const levels = [
  { value: 180, maxFrequency: 20 },
  { value: 172, maxFrequency: 21 },
  { value: 164, maxFrequency: 22 },
  { value: 156, maxFrequency: 23 },
  { value: 148, maxFrequency: 24 },
  { value: 140, maxFrequency: 25 },
  { value: 132, maxFrequency: 26 },
  { value: 124, maxFrequency: 28 },
  { value: 116, maxFrequency: 30 },
  { value: 108, maxFrequency: 32 },
] as const

const LEAST_FREQUENCY = 10
const AUTOMATIC_FREQUENCY = 32

/** How the trainer vibrates. What lies beyond a limit becomes the limit, and the user is told. */
export class VibrationSettings {
  /** 1: the trainer finds the frequency; 0: the patient sets it. */
  mode: 0 | 1 = 1
  level = 1
  /** In Hz. */
  frequency = LEAST_FREQUENCY

  get levelValue(): number {
    return levels[this.level - 1]!.value
  }

  /** The three values with which the trainer starts. */
  get startValues(): [level: number, frequency: number, levelValue: number] {
    const { mode, level, frequency, levelValue } = this
    return mode === 1 ? [level, AUTOMATIC_FREQUENCY, levelValue] : [0, frequency, levelValue]
  }

  setMode(mode: 0 | 1) {
    this.mode = mode
    if (mode === 1) this.frequency = LEAST_FREQUENCY
  }

  setLevel(level: number) {
    this.level = within(1, levels.length, level)
    this.frequency = Math.min(this.frequency, this.maxFrequency)
  }

  setFrequency(frequency: number) {
    this.frequency = within(LEAST_FREQUENCY, this.maxFrequency, frequency)
  }

  private get maxFrequency(): number {
    return levels[this.level - 1]!.maxFrequency
  }
}

function within(least: number, most: number, value: number): number {
  if (value > most) showToast('已经到顶了')
  if (value < least) showToast('已经到底了')
  return Math.min(most, Math.max(least, value))
}
