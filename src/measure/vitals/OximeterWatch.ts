import { deviceManager, startOximeterReading } from '../../device'
import { speakAlarm } from '../../media/speech'
import { BaseModel } from '../../ui/BaseModel'
import { askUser } from '../../ui/overlays/appDialog'
import { showAlertToast } from '../../ui/overlays/toast'
import type { OximeterReading } from './heartRate'

export interface OximeterWatchOptions {
  readonly limits: {
    readonly oxygen: { readonly lower: number; readonly upper: number }
    readonly rate: { readonly lower: number; readonly upper: number }
  }
  /** What a reading is to be warned of, if anything; `before` is the last one before the effort. */
  readonly alarmFor: (reading: OximeterReading, before?: OximeterReading) => Alarm | undefined
}

export interface Alarm {
  readonly text: string
  /** Something is too low: the text is red. */
  readonly isLow?: boolean
}

/** What a probe sends that isn't worn. */
const NO_OXYGEN = 127
const NO_RATE = 255

/** Counted from its beginning; it's shown for 3 seconds. */
const NEXT_ALARM_AFTER = 13_000
const NEXT_PROBE_NOTICE_AFTER = 10_000

/** Watches blood oxygen and heart rate for as long as the page is open that it's a part of. */
export class OximeterWatch extends BaseModel {
  /** Whether an oximeter was connected from the start. Half a training can't be summed up. */
  readonly isUsed = deviceManager.bleDeviceOfType('oxygen')
  /** All that came, also what meant nothing. */
  readonly readings: OximeterReading[] = []
  /** The last valid reading, and how far both values went. 0 stands for none yet. */
  latest: OximeterReading = { oxygen: 0, rate: 0 }
  highest = this.latest
  lowest = this.latest

  /**
   * The last one before the effort that can be trusted: a finger that moves gives 0 at times. Where none came in time, the
   * first one is as good: oxygen falls later.
   */
  private before?: OximeterReading
  private hasBegun = false
  private alarmed = false
  private askedForProbe = false
  private silentSeconds = 1

  constructor(private readonly options: OximeterWatchOptions) {
    super()
    this.own(
      deviceManager.addDeviceListener({ onOximeterData: (oxygen, rate) => this.read({ oxygen, rate }) }),
    )
    this.follow(deviceManager)
    if (this.isUsed) this.every(1000, () => this.keepSending())
  }

  get limits() {
    return this.options.limits
  }

  /** From now on readings are compared with the one before. */
  effortBegins() {
    this.hasBegun = true
  }

  /** A ring answers each question with one reading. The others go on by themselves, until they fall silent. */
  private keepSending() {
    if (!deviceManager.bleDeviceOfType('oxygen')) return
    const asksAlways = deviceManager.connections.oxygen.protocolLabel === 'O2Ring'
    if (!asksAlways && ++this.silentSeconds < 3) return
    this.silentSeconds = 1
    startOximeterReading()
  }

  private read(reading: OximeterReading) {
    this.silentSeconds = 0
    this.readings.push(reading)
    if (reading.oxygen >= NO_OXYGEN || reading.rate >= NO_RATE) {
      this.askForProbe()
      return
    }
    const alarm = this.options.alarmFor(reading, this.hasBegun ? this.before : undefined)
    if (alarm) this.warn(alarm)
    const { lower, upper } = this.limits.oxygen
    const isSound = reading.oxygen >= lower && reading.oxygen <= upper
    if (isSound && (!this.hasBegun || !this.before)) this.before = reading
    this.latest = reading
    this.highest = combine(reading, this.highest, Math.max)
    this.lowest = combine(reading, this.lowest, (value, lowest) =>
      lowest === 0 ? value : Math.min(value, lowest),
    )
    this.notify()
  }

  private warn({ text, isLow }: Alarm) {
    if (this.alarmed) return
    this.alarmed = true
    this.after(NEXT_ALARM_AFTER, () => {
      this.alarmed = false
    })
    speakAlarm(text)
    showAlertToast(text, isLow)
  }

  private async askForProbe() {
    if (this.askedForProbe) return
    this.askedForProbe = true
    await askUser({ title: '提示', message: '血氧探头未戴好', confirmText: '好的' })
    this.after(NEXT_PROBE_NOTICE_AFTER, () => {
      this.askedForProbe = false
    })
  }
}

/** Of both values on their own. */
const combine = (
  a: OximeterReading,
  b: OximeterReading,
  choose: (a: number, b: number) => number,
): OximeterReading => ({ oxygen: choose(a.oxygen, b.oxygen), rate: choose(a.rate, b.rate) })
