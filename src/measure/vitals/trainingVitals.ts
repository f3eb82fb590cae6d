import { speakAlarm } from '../../media/speech'
import { showAlertToast } from '../../ui/overlays/toast'
import { LOWEST_RATE, type OximeterReading } from './heartRate'
import type { OximeterWatchOptions } from './OximeterWatch'

/** So much less oxygen than before the training is alarming by itself. */
export const ALARMING_FALL = 4

/** Counted from the beginning of the last one, which is shown for 3 seconds. */
const NEXT_ALARM_AFTER = 13_000

interface Alarm {
  readonly text: string
  /** Something is too low: the text is red. */
  readonly isLow?: boolean
}

const highOxygen: Alarm = { text: '达到报警血氧，血氧值过高' }
const lowOxygen: Alarm = { text: '达到报警血氧，血氧值过低', isLow: true }
const highRate: Alarm = { text: '您的运动心率超过预警值，请尽快停止训练' }
const lowRate: Alarm = { text: '达到报警心率，心率过低', isLow: true }

/** What the heart and the lungs of somebody who trains with the trainer must stand. */
export function trainingVitals(age: number | undefined): OximeterWatchOptions {
  const limits = {
    oxygen: { lower: 90, upper: 100 },
    rate: { lower: LOWEST_RATE, upper: age === undefined ? 255 : 220 - age },
  }
  // One alarm silences the others for a while, so the one that can't wait goes first.
  const alarmFor = ({ oxygen, rate }: OximeterReading, before?: OximeterReading): Alarm | undefined => {
    if (oxygen > limits.oxygen.upper) return highOxygen
    if (oxygen < limits.oxygen.lower) return lowOxygen
    if (rate > limits.rate.upper) return highRate
    if (before && oxygen <= before.oxygen - ALARMING_FALL) return lowOxygen
    if (rate < limits.rate.lower) return lowRate
  }
  let quietUntil = 0
  return {
    limits,
    warn(reading, before) {
      const alarm = alarmFor(reading, before)
      const now = performance.now()
      if (!alarm || now < quietUntil) return
      quietUntil = now + NEXT_ALARM_AFTER
      speakAlarm(alarm.text)
      showAlertToast(alarm.text, alarm.isLow)
    },
  }
}
