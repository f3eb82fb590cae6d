import { LOWEST_RATE } from './heartRate'
import type { Alarm, OximeterWatchOptions } from './OximeterWatch'

/** So much less oxygen than before the training is alarming by itself. */
export const ALARMING_FALL = 4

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
  return {
    limits,
    // One alarm silences the others for a while, so the one that can't wait goes first.
    alarmFor({ oxygen, rate }, before) {
      if (oxygen > limits.oxygen.upper) return highOxygen
      if (oxygen < limits.oxygen.lower) return lowOxygen
      if (rate > limits.rate.upper) return highRate
      if (before && oxygen <= before.oxygen - ALARMING_FALL) return lowOxygen
      if (rate < limits.rate.lower) return lowRate
    },
  }
}
