import { heartRateZone, LOWEST_RATE } from './heartRate'
import type { Alarm, OximeterWatchOptions } from './OximeterWatch'

/** So much less oxygen than before the training is alarming by itself. */
export const ALARMING_FALL = 4

const lowOxygen: Alarm = { text: '达到报警血氧，血氧值过低', isLow: true }

const racingHeart: Alarm = { text: '您的运动心率超过预警值，请尽快停止训练' }

/** By the zones of the heart rate; those between raise no alarm. */
const rateAlarms: Partial<Record<number, Alarm>> = {
  0: { text: '达到报警心率，心率过低', isLow: true },
  4: racingHeart,
}

/** What the heart and the lungs of somebody who trains with the trainer must stand. */
export function trainingVitals(age: number | undefined): OximeterWatchOptions {
  const limits = {
    oxygen: { lower: 90, upper: 100 },
    rate: { lower: LOWEST_RATE, upper: age === undefined ? 255 : 220 - age },
  }
  return {
    limits,
    alarmFor({ oxygen, rate }, before) {
      if (oxygen > limits.oxygen.upper) return { text: '达到报警血氧，血氧值过高' }
      if (oxygen < limits.oxygen.lower) return lowOxygen
      const isRateBeyond = rate > limits.rate.upper || rate < limits.rate.lower
      const rateAlarm = isRateBeyond ? rateAlarms[heartRateZone(rate, age ?? 0)] : undefined
      // One alarm silences the others for a while, so the one that can't wait goes first.
      const hasFallen = before && oxygen <= before.oxygen - ALARMING_FALL
      return hasFallen && rateAlarm !== racingHeart ? lowOxygen : rateAlarm
    },
  }
}
