/** What an oximeter sends every second: blood oxygen in percent, and heartbeats in a minute. */
export interface OximeterReading {
  readonly oxygen: number
  readonly rate: number
}

export interface Limits {
  readonly lower: number
  readonly upper: number
}

export const LOWEST_RATE = 60

/** A probe that isn't worn sends more than there is. */
export const isMeasured = ({ oxygen, rate }: OximeterReading) => oxygen < 127 && rate < 255

export const zoneColours = { low: '#333333', onTarget: '#30c22e', high: '#f6b535', alarming: '#fa5151' }

/** Where a heart rate lies between its limits. High begins at 80 % of the way from one to the other. */
export type TargetZone = keyof typeof zoneColours

export function targetZone(heartRate: number, { lower, upper }: Limits): TargetZone {
  if (heartRate < lower) return 'low'
  if (heartRate < Math.trunc((upper - lower) * 0.8 + lower)) return 'onTarget'
  return heartRate < upper ? 'high' : 'alarming'
}

export const heartRateZoneColour = (heartRate: number, lower: number, upper: number): string =>
  zoneColours[targetZone(heartRate, { lower, upper })]

export const heartRateColour = (rate: number, upper: number) => heartRateZoneColour(rate, LOWEST_RATE, upper)

/** As the back end keeps it: all readings, but the average and the highest only of rates within the limits. */
export interface HeartRateSummary {
  readonly oxygen_heartbeat: readonly (readonly [oxygen: number, rate: number])[]
  readonly avgHeartRate: number
  readonly maxHeartRate: number
}

export function heartRateSummary(readings: readonly OximeterReading[], limits: Limits): HeartRateSummary {
  const rates = ratesWithin(readings, limits)
  return {
    oxygen_heartbeat: readings.map(({ oxygen, rate }) => [oxygen, rate]),
    avgHeartRate: rates.length ? rates.reduce((sum, rate) => sum + rate) / rates.length : 0,
    maxHeartRate: Math.max(0, ...rates),
  }
}

/** How long the heart beat within its limits: each reading stands for a second. */
export const effectiveSeconds = (readings: readonly OximeterReading[], limits: Limits) =>
  ratesWithin(readings, limits).length

const ratesWithin = (readings: readonly OximeterReading[], { lower, upper }: Limits) =>
  readings
    .filter(isMeasured)
    .map(({ rate }) => rate)
    .filter((rate) => rate >= lower && rate <= upper)
